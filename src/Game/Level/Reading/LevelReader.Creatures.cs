/*
 * Copies the pace of the creatures from the level document to the board. ReadCreatures takes the
 * single numbers first; where an element is absent, some fall back to a fixed number and others to
 * the value the board already has. It then calls ReadMonsters for the top and the bottom edge,
 * which appends to the board's own lists and notes in hasJellyMonsters whether either edge has an
 * entry.
 */
namespace Pelloria.Game;

/// <summary>The pace of bombs, bugs, spiders, frogs and jelly monsters.</summary>
public partial class LevelReader
{
    /// <summary>Jelly monsters may appear, so the board needs their saucers.</summary>
    private bool hasJellyMonsters;

    private void ReadCreatures()
    {
        var board = Board;
        board.bombMoves = document.Int("BombCounter", 0);
        board.posBugInterval = document.Int("posBugMove", 2);
        board.negBugInterval = document.Int("negBugMove", board.negBugInterval);
        if (document.Has("topSpiderCounter"))
        {
            board.topSpiderCounter = document.Int("topSpiderCounter");
            board.topSpiderInterval = document.Int("topSpiderInterval", board.topSpiderInterval);
            // The counter begins equal to the step: a value of 3 sets both to 3.
            board.topSpiderAddMove = board.topSpiderAddCounter = document.Int("topSpiderAddMove", board.topSpiderAddMove);
        }

        board.spiderInterval = document.Int("spiderBugMove", board.spiderInterval);
        board.SpiderMoveColumnList = document.Ints("spiderMoveColumn", board.SpiderMoveColumnList);
        ReadChances("spiderSurprise", ref board.spiderSurprise, ref board.spiderSurpriseProb);

        // Cleared once, before both edges are read, so that monsters at either one are enough to
        // set it.
        hasJellyMonsters = false;
        ReadMonsters("topMovingObj", board.topMovingObjId, board.topMovingObjCount, board.topMovingObjInterval,
            board.topMovingObjAddMove, board.topMovingObjAddCounter);
        ReadMonsters("bottomMovingObj", board.bottomMovingObjId, board.bottomMovingObjCount, board.bottomMovingObjInterval,
            board.bottomMovingObjAddMove, board.bottomMovingObjAddCounter);
        board.rockInterval = document.Int("RockCounter", 0);
    }

    /// <summary>The jelly monsters that enter at one edge.</summary>
    private void ReadMonsters(string name, List<int> ids, List<int> counts, List<string> intervals, List<int> addMoves,
        List<int> addCounters)
    {
        if (!document.Has(name)) return;
        ids.AddRange(document.Ints(name));
        counts.AddRange(document.Ints(name + "Counter").Take(ids.Count));
        intervals.AddRange(document.Texts(name + "Interval").Take(ids.Count));
        // Surplus entries were cut off above, but missing ones make the level faulty: three ids
        // with two counters throw.
        if (counts.Count < ids.Count || intervals.Count < ids.Count)
            throw new LevelFault(name, "needs a counter and an interval for each id");
        // The level editor leaves out what was not filled in.
        addMoves.AddRange(document.Texts(name + "AddMove").Take(ids.Count)
            .Select(text => text.Length == 0 ? 0 : LevelDocument.Int(name + "AddMove", text)));
        // The counters begin with the same numbers as the steps, in a list of their own.
        addCounters.AddRange(addMoves);
        hasJellyMonsters = true;
    }
}
