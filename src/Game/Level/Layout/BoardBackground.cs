using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows behind the board the land to which the level belongs, and what drifts through its air, such as petals.
/// </summary>
public sealed class BoardBackground : Component
{
    /// <summary>
    /// There are pictures of five lands, "bg-map-1" to "bg-map-5". Later episodes begin again with the first.
    /// </summary>
    private const int Lands = 5;

    /// <summary>How the names of the pictures begin. The land's number follows.</summary>
    private const string Picture = "bg-map-";

    /// <summary>Ending of the picture for the levels of a season.</summary>
    private const string SeasonEnding = "-spl";

    // Parts below this object; the bats belong to the screen.
    private const string Air = "atmosphere-1",
        ValentineAir = "atmosphere-3",
        Bats = "SafeArea/batanim";

    public Backdrop? Backdrop;

    protected override void OnEnable()
    {
        if (Backdrop != null)
            Backdrop.Picture = ChoosePicture();
        var season = LevelScreen.IsSeasonLevel ? Seasons.Current : "";
        var isValentine = season.Contains("Valentine");
        Object.ShowPart(Air, !LevelScreen.IsSeasonLevel);
        Object.ShowPart(ValentineAir, isValentine);
        if (LevelScreen.Instance != null)
            LevelScreen.Instance.Object.ShowPart(Bats, season.Contains("Halloween") && !isValentine);
    }

    private static string ChoosePicture()
    {
        if (LevelScreen.IsSeasonLevel)
            return PictureOf(1) + SeasonEnding;
        var (eventName, level) = (UserProfile.PlayedEventName, UserProfile.CurrentLevel);
        if (eventName.Length > 0)
        {
            // The levels of a tournament lie in the first land. A number beyond them would lie in the second.
            var isBeyondTournament = level > EventLevels.Count;
            return PictureOf(isBeyondTournament ? 2 : 1);
        }

        var episode = UserProfile.Instance == null ? 0 : UserProfile.Instance.Episodes.NumberOf(level, "");
        var land = episode % Lands;
        return PictureOf(land == 0 ? Lands : land);
    }

    private static string PictureOf(int land) => Picture + land.ToString(CultureInfo.InvariantCulture);
}
