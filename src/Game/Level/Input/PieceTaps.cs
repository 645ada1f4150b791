using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Answers taps on the board while the player has chosen no power. Most things only react to a swap, but a few react to
/// a tap.
/// </summary>
public sealed class PieceTaps : BoardPart
{
    /// <summary>
    /// Settings key: 1 if specials can be fired by a tap on this device. Those who make levels choose that, in the
    /// level editor or with the main menu's <see cref="TapToFireSwitch"/>.
    /// </summary>
    internal const string TapToFireKey = "isTapOnPowerEnable";

    /// <summary>Whether a tap can fire this kind of special. The others need a partner, and so a swap.</summary>
    internal static bool FiresByTap(int kind) =>
        Trait.Special.Has(kind) && kind is not (PieceKind.ColourBomb or PieceKind.SpecialSweet);

    /// <summary>The player has tapped what lies on a cell.</summary>
    public IEnumerator<Wait> TapCell(Cell cell)
    {
        if (!cell.IsPlayable || cell.Piece == null)
            yield break;
        var canTapToFire = Settings.GetInt(TapToFireKey) == 1;
        if (!canTapToFire && IsLessonWithoutTaps)
            yield break;

        var board = Board;
        // A chameleon takes the next colour with each tap, which is no move.
        if (cell.Piece.IsKind(PieceKind.Chameleon))
            board.Chameleons.TurnColour(cell.Piece);

        var isFired = canTapToFire && FiresByTap(cell.Piece.Kind());
        if (!isFired)
            yield break;

        // Firing a special is a move like a swap: it hits the cell, and then the sweets fall.
        LevelScreen.Instance!.OnMoveStarted();
        InputController.Instance.DisableInput();
        board.StartMove();
        yield return Wait.Frame;
        board.Unsettled.AddToFall(cell.Column);
        board.HitAndQueue([cell]);
        yield return board.StartRoutine(board.Clearing.Run());
        SweetBadge.RemoveAllAndShowSweets(board.Grid);
        yield return board.StartRoutine(board.LetPiecesFall(finishMove: true));
    }

    /// <summary>A lesson is open, and its step does not ask for a tap.</summary>
    private bool IsLessonWithoutTaps
    {
        get
        {
            var lesson = Object.Get<LessonRunner>();
            return lesson != null && lesson.ShownStep is not { Mode: LessonMode.Tap };
        }
    }
}
