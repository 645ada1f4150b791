using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Jelly lies under a sweet in one layer or two. Each hit on its cell takes a layer (<see cref="JellyHits"/>). A level
/// can ask the player to clear all jelly, and this counts what is left.
/// </summary>
public sealed class Jelly : BoardThing
{
    /// <summary>
    /// Layers still to clear, and those that the board had as the level began. Written boards set the first by its
    /// name.
    /// </summary>
    private int jellyLeft,
        jellyAtStart;

    /// <summary>The text beside the goal that says how many are left; null if the level has no such goal.</summary>
    internal TextView? CountText { get; set; }

    public int LayersLeft => jellyLeft;

    internal int LayersAtStart => jellyAtStart;

    /// <summary>Called for each cell while the board is laid out.</summary>
    internal void CountAtStart(int layers) => jellyAtStart += layers;

    /// <summary>Called once all cells are laid out.</summary>
    internal void StartCounting() => jellyLeft = jellyAtStart;

    /// <param name="layers">That have come in the middle of the level. Below 0, so many are gone.</param>
    internal void AddLayers(int layers)
    {
        jellyLeft += layers;
        GoalPanel.ShowRemaining(CountText, jellyLeft, IsOpen(Objective.Jelly));
    }

    /// <summary>Called after each fall: without any jelly left, the goal is met and gets a tick.</summary>
    internal void UpdateGoal() => Board.GoalProgress.ShowLeft(Objective.Jelly, jellyLeft, CountText);
}
