using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Two fields in which developers type the set and the tier of a tournament's levels.</summary>
public sealed class EventLevelInputs : Component
{
    public InputField? EventSetInput { get; set; }

    public InputField? EventTierInput { get; set; }

    protected override void OnCreate()
    {
        if (!DeveloperPanel.IsForDevelopers)
            Destroy(Object);
    }

    protected override void OnEnable()
    {
        EventSetInput!.Text = EditedLevel.Event.Set;
        EventTierInput!.Text = EditedLevel.Event.Tier;
        OnValueChanged();
    }

    /// <summary>Called by the template "CreatorUI" when somebody types.</summary>
    public void OnValueChanged() =>
        LevelTournamentManager.Instance.Levels.Files.Choose(
            tier: EventTierInput!.Text.ToIntOrDefault(0),
            set: EventSetInput!.Text.ToIntOrDefault(0)
        );
}
