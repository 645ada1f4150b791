using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The mark on a button behind which something new waits.</summary>
public sealed class NewsBadge : Component
{
    private const string Badge = "replay_icon";

    /// <summary>Settings key; set once the player has looked.</summary>
    public string SettingKey = "";

    protected override void OnEnable() => LookAgain();

    /// <summary>Something new may have come while the button was shown.</summary>
    internal void LookAgain() => Object.ShowPart(Badge, Settings.GetInt(SettingKey) == 0);

    public void HideBadge() => Object.ShowPart(Badge, false);
}
