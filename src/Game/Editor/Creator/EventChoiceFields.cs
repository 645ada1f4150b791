using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The fields of the <see cref="LevelSelector"/> that say which level of an event is meant.</summary>
/// <param name="fiveLevels">Whether the event has five levels; another toggle stands for ten.</param>
internal sealed class EventChoiceFields(
    Toggle fiveLevels,
    Toggle tenLevels,
    InputField set,
    InputField tier,
    DropDown version
)
{
    private const string Five = "5",
        Ten = "10";

    internal EventLevelChoice Typed => new(fiveLevels.IsOn ? Five : Ten, set.Text, tier.Text, version.Value);

    internal void Show(EventLevelChoice choice)
    {
        (fiveLevels.IsOn, tenLevels.IsOn) = (choice.Size == Five, choice.Size != Five);
        (set.Text, tier.Text) = (choice.Set, choice.Tier);
        version.Value = choice.Version;
    }

    /// <summary>Only one of the toggles is on: a change of one switches the other.</summary>
    internal void OnSizeChanged(Toggle changed) =>
        (changed == fiveLevels ? tenLevels : fiveLevels).IsOn = !changed.IsOn;
}
