using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Fits the buttons of the boosts to the kind of level that comes next: some boosts are only offered for some levels,
/// and some have another picture there.
/// </summary>
internal static class BoostsForLevel
{
    /// <summary>Against a boss there is a rocket among the boosts, in place of the colour bomb.</summary>
    internal static void Offer(BoostButtons buttons, bool isBossLevel, bool isTimed)
    {
        if (buttons.Find(PowerIds.ColourBomb) is { } colourBomb)
            colourBomb.SetActive(!isBossLevel);
        if (buttons.Find(PowerIds.RocketPop) is { } rocket)
            rocket.SetActive(isBossLevel);
        if (buttons.Find(PowerIds.PlusThreeMoves) is { } moves)
            foreach (var picture in (string[])["img-power", "img-locked/picture"])
                moves.Require(picture).Require<ImageView>().Sprite = PictureOfMoves(isTimed);
        if (buttons.Find(PowerIds.BombPlusStripe) is { } bombAndStripe)
            ShowPictureOfSeason(bombAndStripe);
    }

    /// <summary>
    /// In a level against the clock, the boost of moves adds as many seconds as these are worth, and its picture
    /// says so.
    /// </summary>
    internal static string PictureOfMoves(bool isTimed) => isTimed ? "power-8-seconds" : "power-8";

    /// <summary>In special levels around Valentine's Day this boost has another picture.</summary>
    private static void ShowPictureOfSeason(SceneObject button)
    {
        var isValentine = LevelScreen.IsSeasonLevel && Seasons.Current.Contains("Valentine", StringComparison.Ordinal);
        button.ShowPart("img-power_T", isValentine);
        button.ShowPart("img-power", !isValentine);
    }
}
