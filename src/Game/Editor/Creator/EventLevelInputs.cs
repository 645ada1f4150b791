using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Two fields in which those who make the game type which set and which tier of an event's levels they want to play.
/// </summary>
public sealed class EventLevelInputs : Component
{
    public InputField? EventSetInput { get; set; }

    public InputField? EventTierInput { get; set; }

    /// <summary>
    /// Developers see these fields. Makers of levels don't, for they have other ways to choose one. Some editions mark
    /// them with "isWithCreator"; this one never stores it.
    /// </summary>
    internal static bool IsWanted =>
        DeveloperPanel.IsForDevelopers && Settings.GetText("isWithCreator", "false") != "true";

    protected override void OnCreate()
    {
        if (!IsWanted)
            Destroy(Object);
    }

    protected override void OnEnable()
    {
        (EventSetInput!.Text, EventTierInput!.Text) = (EditedLevel.Event.Set, EditedLevel.Event.Tier);
        OnValueChanged();
    }

    public void OnValueChanged() =>
        LevelTournamentManager.Instance.Levels.Files.Choose(
            tier: EventTierInput!.Text.ToIntOrDefault(0),
            set: EventSetInput!.Text.ToIntOrDefault(0)
        );
}
