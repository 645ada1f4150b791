using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows beside a goal how many things it still asks for, as other editions of the game do. Nothing in this one calls
/// it.
/// </summary>
public static class OtherEditionGoals
{
    public static void ShowBirdsLeft(Board board) =>
        GoalPanel.ShowRemaining(
            board.Birds.CountText,
            board.Birds.BirdsLeft,
            isOpen: board.Goals.IsOpen(Objective.Birds)
        );

    public static void ShowIngredientsLeft(Board board, TextView? text) =>
        GoalPanel.ShowRemaining(
            text,
            board.Ingredients.IngredientsLeft,
            isOpen: board.Goals.IsOpen(Objective.Ingredients)
        );
}
