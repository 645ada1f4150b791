using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Counters show a number that goes down with every move. They match like sweets of their colour, and that is how to
/// get rid of them. <see cref="CounterSteps"/> says what happens at 0.
/// </summary>
public sealed class Counters : BoardThing
{
    /// <summary>The counter's figure, and the mark of a big one.</summary>
    internal const string FigureName = "counterObject",
        BigMark = "BigCounter";

    /// <summary>
    /// The first number of each counter that the level has yet to place, in the order of their cells.
    /// </summary>
    private readonly List<int> counterStartCounts = [],
        bigCounterStartCounts = [];

    /// <summary>
    /// For a counter that is cleared before it reaches 0. Stars follow from this: "LevelWorkshop --tune" finds them
    /// anew.
    /// </summary>
    private const int PointsForCleared = 2500;

    internal readonly List<SceneObject> CountersOnBoard = [];

    private void Make(SpawnContext at, bool isBig)
    {
        var counter = at.Piece;
        Recolour(counter, at.Colour);
        var look = AddFigure(counter, isBig);
        int? fromTopId = at.IsFromTop ? FromTopIdOf(counter, isBig) : null;
        // A number that the level gives is seen before it goes down.
        if (fromTopId is { } id && Board.FromTopCountLists.Has(id))
            Board.CounterSteps.SkipThisMove(counter);
        var count = StartCount(fromTopId, isBig ? bigCounterStartCounts : counterStartCounts);
        PieceNumbers.AddCount(counter, count, depth: -5);
        if (count == 1 && look != null)
            look.GetOrAdd<CounterShake>();

        counter.SetKind(PieceKind.Counter);
        CountersOnBoard.Add(counter);
        ResetPieceScale(counter);
        // Counters leave stones, which break with these sounds.
        LoadSoundSet("CakeDishSounds");
    }

    /// <summary>Counters from the top have an id for each size and colour.</summary>
    private static int FromTopIdOf(SceneObject counter, bool isBig)
    {
        var idOfFirstColour = isBig ? FromTopId.BigCounters : FromTopId.Counters;
        return idOfFirstColour + counter.Colour() - 1;
    }

    private static SceneObject? AddFigure(SceneObject counter, bool isBig)
    {
        if (isBig)
            new SceneObject(BigMark, counter);
        var template = (isBig ? "GamePlay/counterBig_" : "GamePlay/counter_") + FormatNumber(counter.Colour());
        return ReplacePicture(counter, template, FigureName, new Vector3(0, -0.3f, -1));
    }

    // ---- Matched ----

    private void Collect(PieceHit hit)
    {
        AddPoints(PointsForCleared);
        Unregister(hit.Piece);
    }

    /// <summary>A piece is no counter any more.</summary>
    internal void Unregister(SceneObject counter) => CountersOnBoard.Remove(counter);

    /// <summary>Shows how the counters among the matched cells burst. The cells are cleared after that.</summary>
    internal IEnumerator<Wait> BurstMatched()
    {
        // Together as long as the clip Swell in counter.txt.
        const float timeToVanish = 0.55f,
            untilSplash = 0.3f;
        var cells = Board.Unsettled.CellsToClear.Where(cell => HoldsKind(cell, PieceKind.Counter));
        List<SceneObject> counters = [.. cells.Select(cell => cell.Piece!)];
        if (counters.Count == 0)
            yield break;
        foreach (var counter in counters)
        {
            counter.RemovePart(CountPart);
            TriggerAnimation(counter, FigureName, "disable");
        }

        yield return Wait.Seconds(timeToVanish);
        PlaySound(BoardClips.Instance.CounterDeath);
        yield return Wait.Seconds(untilSplash);
        foreach (var counter in counters)
        {
            if (counter == null)
                continue;
            var effect = "Sweet Squeezes_" + FormatNumber(counter.Colour());
            ParticleSpawner.ParticlePool.Spawn(effect, position: counter.Position);
            PlaySound(BoardClips.Instance.TextSplash);
        }
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules => new(Swappable | Matchable | MatchedAfterSwap | BlocksStones)
    {
        Hit = ThenClear((board, hit) => board.Counters.Collect(hit)),
        Forms =
        [
            new(LevelId.Counters, "counter_{c}", at =>
                at.Board.Counters.Make(at, isBig: false)
            )
            {
                HasColours = true,
                FixesColour = true,
                Counts = new("counterObj", board => board.Counters.counterStartCounts),
                FromTop = [FromTopKind.Group(FromTopId.Counters)],
            },
            new(LevelId.BigCounters, "counterBig_{c}", at =>
                at.Board.Counters.Make(at, isBig: true)
            )
            {
                HasColours = true,
                FixesColour = true,
                Counts = new("counterBigObj", board => board.Counters.bigCounterStartCounts),
                FromTop = [FromTopKind.One(FromTopId.BigCounters)],
            },
        ],
    };
}
