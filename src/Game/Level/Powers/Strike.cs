using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What a power of the bar does to the cell that the player taps, and how it is aimed.</summary>
/// <param name="Fits">Whether the power can be used on a cell.</param>
/// <param name="Play">What it does there. The end of the move follows by itself.</param>
internal sealed record Strike(Func<Cell, bool> Fits, Func<Board, Cell, IEnumerator<Wait>> Play)
{
    /// <summary>Whether the power is of use on a board, as far as that does not depend on single cells.</summary>
    internal Func<Board, bool> IsUsefulOn { get; init; } = _ => true;

    /// <summary>
    /// Whether a cell lights up while the player aims. As a rule these are the cells that the power fits.
    /// </summary>
    internal Func<Cell, bool> IsHighlighted
    {
        get => field ?? Fits;
        init;
    }

    /// <summary>The part of a lit cell that wobbles; null for none.</summary>
    internal Func<Cell, SceneObject?> WobblingPart { get; init; } = Aim.SweetToStrike;

    /// <summary>The power is heard as it is used. Others have sounds of their own.</summary>
    internal bool PlaysSound { get; init; }

    /// <summary>A second tap on its button puts the power back.</summary>
    internal bool CanBeDisarmed { get; init; } = true;

    /// <summary>The board stays dark until the blow has fallen.</summary>
    internal bool StrikesInTheDark { get; init; }

    /// <summary>
    /// The player's records count how often the power is used. They leave out the bomb and the swap if a lesson gives
    /// them away, which none does at present.
    /// </summary>
    internal bool IsCounted { get; init; } = true;

    /// <param name="isLesson">A lesson teaches the power, which may do something else then.</param>
    /// <returns>Null for a power that strikes no cell.</returns>
    internal static Strike? Find(int power, bool isLesson) =>
        isLesson ? LessonStrikes.StrikeOf(power) : Power.Of(power)?.Strike;

    internal static Strike Of(int power, bool isLesson) =>
        Find(power, isLesson) ?? throw new ArgumentOutOfRangeException(nameof(power), power, "strikes no cell");

    internal static bool IsOnBoard(Cell cell) => !cell.IsHole;
}
