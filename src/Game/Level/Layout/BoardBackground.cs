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

    /// <summary>The picture of a plain land. The names of the others go on with their number: "bg-map-2".</summary>
    private const string PlainPicture = "bg-map";

    /// <summary>Ending of the picture for the levels of a season.</summary>
    private const string SeasonEnding = "-spl";

    /// <summary>What drifts through the air: parts of this object, and of the level's screen.</summary>
    private const string Petals = "atmosphere-1",
        Hearts = "atmosphere-3",
        Snow = "gamepay_snowfall",
        Bats = "SafeArea/batanim";

    public Backdrop? Backdrop;

    protected override void OnEnable()
    {
        if (Backdrop != null)
            Backdrop.Picture = ChoosePicture();
        ShowAtmosphere();
    }

    /// <summary>Each season has its own, or nothing at all.</summary>
    private void ShowAtmosphere()
    {
        var season = LevelScreen.IsSeasonLevel ? Seasons.Current : "";
        Object.ShowPart(Petals, season.Length == 0);
        Object.ShowPart(Hearts, season.Contains("Valentine"));
        Object.ShowPart(Snow, false);
        if (LevelScreen.Instance != null)
            LevelScreen.Instance.Object.ShowPart(Bats, season.Contains("Halloween"));
    }

    /// <summary>Lets snow fall over a plain land until the level ends, for other editions of the game.</summary>
    internal void ShowWinter()
    {
        Object.ShowPart(Petals, false);
        Object.ShowPart(Snow, true);
        if (Backdrop != null)
            Backdrop.Picture = PlainPicture;
    }

    private static string ChoosePicture()
    {
        if (LevelScreen.IsSeasonLevel)
            return PictureOf(land: 1) + SeasonEnding;
        var isOfTournament = UserProfile.PlayedEventName.Length > 0;
        return PictureOf(isOfTournament ? 1 : LandOnRoad());
    }

    private static int LandOnRoad()
    {
        var episode =
            UserProfile.Instance == null ? 0 : UserProfile.Instance.Episodes.NumberOf(UserProfile.CurrentLevel);
        // Episodes 5, 10, 15 and so on are in the last land, and so is a level that belongs to none.
        var isInLastLand = episode % Lands == 0;
        return isInLastLand ? Lands : episode % Lands;
    }

    private static string PictureOf(int land) => $"{PlainPicture}-{land.ToString(CultureInfo.InvariantCulture)}";
}
