using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Marks an event's button as long as the player has not tapped it since something new has come.</summary>
public sealed class NewsBadge : Component
{
    private const string Badge = "replay_icon";

    /// <summary>
    /// Settings key: 1 once the player has tapped the button. Deleted when something new comes.
    /// </summary>
    public string SettingKey = "";

    protected override void OnEnable() => Refresh();

    /// <summary>Something new may have come while the button was shown.</summary>
    internal void Refresh() => Object.ShowPart(Badge, Settings.GetInt(SettingKey) == 0);

    /// <summary><see cref="MapTaps.HideBadge"/> calls this, and stores that the player has tapped the button.</summary>
    public void HideBadge() => Object.ShowPart(Badge, false);
}
