using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window that explains once what the badges on the buttons of powers are: they offer advertising clips (see
/// <see cref="PowerClipBadges"/>). When it closes, the badges fly from it to their buttons.
/// </summary>
internal sealed class PowerClipHelp(LevelScreen screen, PowerClipBadges badges)
{
    /// <summary>Settings key: 1 once the player has seen the window.</summary>
    private const string ShownKey = "VideoPowerHelpShown";

    /// <summary>Seconds in which a badge flies to its button.</summary>
    private const float FlightTime = 0.3f;

    /// <summary>Makes the level wait while the window is open.</summary>
    private IDisposable? pause;

    internal static bool WasShown => Settings.GetInt(ShownKey) == 1;

    internal bool IsOpen => screen.PowerVideoHelp != null && screen.PowerVideoHelp.ActiveSelf;

    internal void Open()
    {
        pause = screen.Pauses.For("help for clips");
        screen.StartHelp();
        screen.PowerVideoHelp.SetShown(true);
        GirlCharacter.SetHidden(true);
        Analytics.Instance.LogClipHelpShown(UserProfile.CurrentLevel.ToString(CultureInfo.InvariantCulture));
        Settings.SetInt(ShownKey, 1);
    }

    /// <summary>Closes the window at once. Then the badges fly to their buttons.</summary>
    internal IEnumerator<Wait> Close()
    {
        var window = screen.PowerVideoHelp;
        var from = window == null ? default : window.Require("img-bg/btn-great").Position;
        window.SetShown(false);
        GirlCharacter.SetHidden(false);
        pause?.Dispose();
        screen.EndHelp();
        foreach (var power in badges.EmptyPowers)
            screen.StartRoutine(SendBadge(power, from));
        yield return Wait.Seconds(FlightTime);
        badges.ShowBadges();
    }

    private IEnumerator<Wait> SendBadge(int power, Vector3 from)
    {
        var template = Templates.Load("GamePlay/video-animation-trail");
        if (screen.PowerBar.ButtonOf(power) is not { } button || template is null)
            yield break;
        var badge = template.Spawn(screen.Object);
        badge.Require<ImageView>().Sprite = "badge-video";
        badge.Position = from;
        badge.DoMove(button.Position with { Z = from.Z }, FlightTime).SetEase(Ease.InSine);
        yield return Wait.Seconds(FlightTime);
        EngineObject.Destroy(badge);
        PowerButton.Sparkle(button);
    }
}
