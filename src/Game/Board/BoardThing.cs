using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The base of all things that can lie on a board, such as frogs and jars: one object for all things of a kind. Besides
/// what every part of the board may do, they are made, have sounds of their own, and fly to their goals.
/// </summary>
public abstract class BoardThing : BoardPart
{
    // ---- Coming and going ----

    /// <summary>
    /// The number from which a new thing counts down. The level has lists of such numbers, and each thing takes the
    /// next one off its list.
    /// </summary>
    /// <param name="fromTopId">For a thing that enters from the top: its <see cref="FromTopId"/>, which has a list of
    /// its own.</param>
    /// <param name="ofPlaced">The list for things that stand on the board as the level begins.</param>
    /// <param name="defaultCount">For a thing whose list is used up.</param>
    protected int StartCount(int? fromTopId, List<int> ofPlaced, int defaultCount = StartCountSource.Default)
    {
        var listed = fromTopId is { } id ? Board.FromTopCountLists.TakeCount(id) : StartCountSource.TakeFirst(ofPlaced);
        return listed ?? defaultCount;
    }

    /// <summary>
    /// Things without a colour of their own bear the name of the level's first colour, and match each other by it.
    /// </summary>
    /// <param name="marker">Follows the colour, such as ",pretzel".</param>
    protected string NameOfFirstColour(string marker)
    {
        var firstColour = Board.ColourBag.Colours is [var first, ..] ? first : 1;
        return PieceNames.SweetName(firstColour) + marker;
    }

    /// <inheritdoc cref="LargeFigures.Spawn"/>
    protected SceneObject? SpawnLargeThing(string template, string name, Cell first, (int Row, int Column)[] shape) =>
        LargeFigures.Spawn(template, name, first, shape);

    protected Cell? FindCell(SceneObject? piece) => Grid.FindCell(piece);

    /// <summary>A special that was hidden in a thing takes its place, while the board is dark.</summary>
    protected IEnumerator<Wait> RevealSpecial(Cell cell, int special)
    {
        StartRoutine(Board.Dimming.DimForGift());
        Board.TurnIntoSweet(cell.Piece!);
        return TurnIntoSpecial(cell, special);
    }

    /// <summary>Puts the piece of a thing among the spare sweets. It is not seen shrinking.</summary>
    protected IEnumerator<Wait> RecyclePiece(SceneObject? piece) =>
        Board.SweetRecycler.Recycle(piece, isAnimated: false);

    /// <summary>Lets a small copy of a sweet fly into what collects it.</summary>
    protected static void FlyIntoCollector(
        SceneObject copy,
        Vector3 place,
        float scale,
        float time,
        float delay,
        Action land
    )
    {
        copy.DoScale(scale, time).SetDelay(delay).SetEase(Ease.Linear);
        copy.DoMove(place, time).SetDelay(delay).SetEase(Ease.Linear).OnComplete(land);
    }

    // ---- Goals ----

    protected GoalFlights GoalFlights => Board.GoalFlights;

    protected GoalArrivals GoalArrivals => Board.GoalArrivals;

    /// <param name="objective">Of <see cref="Objective"/>.</param>
    protected bool IsOpen(int objective) => Board.Goals.IsOpen(objective);

    /// <param name="order">Of <see cref="OrderId"/>.</param>
    protected bool IsOrdered(int order) => Board.Goals.IsOrdered(order);

    /// <param name="order">Of <see cref="OrderId"/>.</param>
    protected SceneObject? IconOf(int order) => Board.GoalPanel.IconOf(order);

    /// <param name="row">Of <see cref="ObjectiveRow"/>.</param>
    protected SceneObject? IconOf(string row) => Board.GoalPanel.IconOf(row);

    // ---- Sounds ----

    /// <inheritdoc cref="ThingSounds.ClipOf"/>
    protected string? GetSound(string set, string name) => Board.ThingSounds.ClipOf(set, name);

    protected void LoadSoundSet(string set) => Board.ThingSounds.Load(set);
}
