/*
 * Each time the object is enabled, the backdrop's picture is chosen first, from event, episode and
 * kind of level, and then the drifting parts are switched to match. SetYetiBase replaces both with
 * snow over the plain picture, so it has to run after OnEnable, which hides the snow and may
 * choose another picture.
 */
using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Chooses the land behind the board by the episode, and what drifts through its air.</summary>
public sealed class GamePlayBackgroundUpdator : Component
{
    private const int Lands = 5;
    private const string Plain = "bg-map", Special = "-spl";
    private const string Air = "atmosphere-1", ValentineAir = "atmosphere-3", Snow = "gamepay_snowfall", Bats = "SafeArea/batanim";

    public static GamePlayBackgroundUpdator? instance;

    public Backdrop? imgBackground;

    protected override void OnCreate() => instance = this;

    protected override void OnEnable()
    {
        var isSpecial = GamePlayUI.IsMapSpecial;
        ChooseLand(isSpecial);
        var theme = isSpecial ? UserProfile.CurrentTheme : "";
        var isValentine = theme.Contains("Valentine");
        Object.ShowPart(Air, !isSpecial);
        Object.ShowPart(ValentineAir, isValentine);
        // The bats are a part of the level's screen, not of this object. A theme that names both
        // seasons gets no bats.
        if (GamePlayUI.instance != null) GamePlayUI.instance!.Object.ShowPart(Bats, theme.Contains("Halloween") && !isValentine);
        Object.ShowPart(Snow, false);
    }

    public void SetYetiBase()
    {
        Object.ShowPart(Air, false);
        Object.ShowPart(Snow, true);
        if (imgBackground != null) imgBackground.Picture = Plain;
    }

    private void ChooseLand(bool isSpecial)
    {
        if (imgBackground == null) return;
        var (eventName, level) = (UserProfile.RunningEvent, UserProfile.CurrentLevel);
        // In an event the level alone decides: 2 beyond the theme's levels, otherwise 1. Without a
        // profile it is 0, which leads to the last land below.
        var episode = eventName.Length > 0 ? level > UserProfile.TotalThemeLevles ? 2 : 1
            : UserProfile.instance == null ? 0 : UserProfile.instance.GetEpisodeNumberFromLevelNumber(level, "");
        var isIntro = GamePlayUI.IsIntroLevel && eventName.Length == 0;
        if (imgBackground.Picture != Name(episode))
        {
            // Episode 7 gives land 2; episode 10 leaves 0 and so takes land 5.
            var land = episode % Lands;
            imgBackground.Picture = isSpecial ? Name(1) + Special : isIntro ? Plain : Name(land == 0 ? Lands : land);
        }
        else if (isSpecial) imgBackground.Picture = Name(episode) + Special;
        else if (isIntro) imgBackground.Picture = Plain;
    }

    private static string Name(int land) => $"{Plain}-{land.ToString(CultureInfo.InvariantCulture)}";
}
