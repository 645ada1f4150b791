namespace Pelloria.Game;

/// <summary>
/// Remembers the candy bags that have left at the foot of the board. They enter again from the top, with the health
/// that they had.
/// </summary>
public sealed class ReturningCandyBags : BoardThing
{
    /// <summary>Bags that have not come back yet.</summary>
    private readonly List<ReturningBag> returningBags = [];

    /// <summary>The colours of the bags that have left in this move.</summary>
    private readonly List<int> coloursLeftInMove = [];

    private static int IdOf(int colour) => FromTopId.CandyBags + colour - 1;

    /// <summary>A bag has left. It will enter with the refill of its columns.</summary>
    internal void Add(int colour, int health)
    {
        Board.FromTopRules.AddOne(IdOf(colour));
        returningBags.Add(new ReturningBag(IdOf(colour), health));
        coloursLeftInMove.Add(colour);
    }

    internal bool Contains(int id) => returningBags.Exists(bag => bag.Id == id);

    /// <summary>Turns a sweet at the top into the first of the bags with this id.</summary>
    internal void MakeReturned(SpawnContext at, int id)
    {
        var bag = returningBags.Find(bag => bag.Id == id)!;
        returningBags.Remove(bag);
        Board.CandyBags.Make(at.Piece, at.Colour, fromTop: true, bag.Health);
    }

    /// <summary>
    /// Called at the end of a move, as long as the level asks for candy bags: those that have left in it go to the
    /// front of the <see cref="FromTopQueue"/>. If none has left and the board is without bags, a new one of the level
    /// does.
    /// </summary>
    internal void QueueFirst()
    {
        var needsNewBag = coloursLeftInMove.Count == 0 && Board.CandyBags.CandyBagsOnBoard.Count == 0;
        if (needsNewBag)
            Board.FromTopQueue.MoveToFront(Board.FromTopRules.FindUnfinished(CandyBags.IsId));
        foreach (var colour in coloursLeftInMove)
            if (Board.FromTopRules.RuleOf(IdOf(colour)) is { } rule)
                Board.FromTopQueue.AddToFront(rule);
        coloursLeftInMove.Clear();
    }
}
