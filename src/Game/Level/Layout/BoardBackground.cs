using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Chooses the land behind the board by the episode, and what drifts through its air.</summary>
public sealed class BoardBackground : Component
{
    private const int Lands = 5;
    private const string Plain = "bg-map", Special = "-spl";
    private const string Air = "atmosphere-1", ValentineAir = "atmosphere-3", Snow = "gamepay_snowfall", Bats = "SafeArea/batanim";

    public static BoardBackground? Instance;

    public Backdrop? Backdrop;

    protected override void OnCreate() => Instance = this;

    protected override void OnEnable()
    {
        var isSpecial = LevelScreen.IsThemeLevel;
        ChooseLand(isSpecial);
        var theme = isSpecial ? UserProfile.CurrentTheme : "";
        var isValentine = theme.Contains("Valentine");
        Object.ShowPart(Air, !isSpecial);
        Object.ShowPart(ValentineAir, isValentine);
        if (LevelScreen.Instance != null) LevelScreen.Instance!.Object.ShowPart(Bats, theme.Contains("Halloween") && !isValentine);
        Object.ShowPart(Snow, false);
    }

    public void ShowSnow()
    {
        Object.ShowPart(Air, false);
        Object.ShowPart(Snow, true);
        if (Backdrop != null) Backdrop.Picture = Plain;
    }

    private void ChooseLand(bool isSpecial)
    {
        if (Backdrop == null) return;
        var (eventName, level) = (UserProfile.PlayedEventName, UserProfile.CurrentLevel);
        var episode = eventName.Length > 0 ? level > UserProfile.TotalEventLevels ? 2 : 1
            : UserProfile.Instance == null ? 0 : UserProfile.Instance.GetEpisodeNumber(level, "");
        var isIntro = LevelScreen.IsIntroLevel && eventName.Length == 0;
        if (Backdrop.Picture != PictureOf(episode))
        {
            var land = episode % Lands;
            Backdrop.Picture = isSpecial ? PictureOf(1) + Special : isIntro ? Plain : PictureOf(land == 0 ? Lands : land);
        }
        else if (isSpecial) Backdrop.Picture = PictureOf(episode) + Special;
        else if (isIntro) Backdrop.Picture = Plain;
    }

    private static string PictureOf(int land) => $"{Plain}-{land.ToString(CultureInfo.InvariantCulture)}";
}
