using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The end of the introductory level, see <see cref="IntroductionProgress.Level"/>: sweets burst, a portal opens, and
/// three stars gather in front of it and then land on the map.
/// </summary>
public sealed class IntroShow : BoardPart
{
    private const float PauseBeforeShow = 2;

    /// <summary>Seconds until the map is seen, on which the stars then land.</summary>
    private const float MapDelay = 0.1f;

    internal IEnumerator<Wait> Run()
    {
        var screen = LevelScreen.Instance!;
        using var hold = screen.Pauses.For("show");
        GiveBackLife();
        HideControls(screen);

        var middle = Grid.CellAt(Grid.RowCount / 2, Grid.ColumnCount / 2);
        if (middle is not null && middle.Piece != null)
        {
            yield return Wait.Seconds(PauseBeforeShow);
            // Routines of their own: if one fails, the result is recorded all the same.
            yield return StartRoutine(Board.IntroBurst.Run(middle));
            yield return StartRoutine(Board.IntroPortal.Run());
        }

        IntroResult.Record(screen.MovesLeft, Board.Score.Points);
        Board.SpareSweets.ResetColours();
        ShowMap();
    }

    /// <summary>Every level takes a life as it begins, and gives it back when it is won.</summary>
    private static void GiveBackLife()
    {
        if (LifeController.Instance != null)
            LifeController.Instance.AddLives(1);
    }

    private void HideControls(LevelScreen screen)
    {
        if (screen.Music != null)
            screen.Music.Stop();
        screen.HidePowerPanel();
        screen.HidePauseButton();
        Object.ShowPart("MaskObject", isShown: false);
    }

    private static void ShowMap()
    {
        if (MapController.Instance != null)
            MapController.Instance.State.ShowNewestEpisode();
        LevelExit.ShowMap();
        IntroductionProgress.StartOnMap();
        if (IntroductionStars.Instance != null)
            IntroductionStars.Instance.CallLater(nameof(IntroductionStars.LandOnMap), MapDelay);
    }
}
