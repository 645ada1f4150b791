namespace Pelloria.Game;

/// <summary>
/// Reads how many moves or seconds the player has, and which goals, and shows the moves or seconds on the level's
/// screen.
/// </summary>
internal static class MovesAndGoals
{
    private const int MaxMoves = 999;

    internal static void ReadMovesOrTime(Board board, LevelScreen screen, LevelDocument document)
    {
        board.LevelClock.Read(document);
        ShowWhatIsCounted(screen, board.LevelClock.IsTimed);
        if (!board.LevelClock.CountsMoves)
        {
            screen.MovesLabel.Show(board.LevelClock.SecondsLeft);
            screen.Moves.StartWithoutLimit();
            return;
        }

        // Players who win level after level may get fewer moves than the level says.
        var writtenMoves = document.GetIntWithin("NoOfMoves", 1, MaxMoves);
        var moves = Math.Max(writtenMoves - FewerMoves.DecideMovesToTake(writtenMoves), 1);
        screen.Moves.Start(moves);
        screen.MovesLabel.Show(moves);
    }

    /// <summary>The screen has another word and picture for time than for moves.</summary>
    private static void ShowWhatIsCounted(LevelScreen screen, bool isTimed)
    {
        if (screen.MovesCaption != null)
            screen.MovesCaption.SetTextById(isTimed ? "txt_time" : "txt_moves");
        var header = screen.Object.Get<HardLevelHeader>();
        if (header != null)
            header.ApplyPictures();
    }

    internal static void ReadGoals(Board board, LevelDocument document)
    {
        board.Goals.Read(document);
        if (board.Goals.IsOpen(Objective.Score))
            board.Score.SetTarget(document.GetScores("TargetScore")[0]);
        if (board.Goals.IsOpen(Objective.Ingredients))
            board.Ingredients.Read(document);
    }
}
