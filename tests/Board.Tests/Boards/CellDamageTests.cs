/*
 * Builds small boards from text, hits their cells and compares cell codes, score and goal counters
 * with exact values. Hits go through the private helpers to the current board, so a board must be
 * built before the first hit. The board remembers what it has hit within a cascade step, so a test
 * that hits the same thing again must first begin a new step or forget the hit cells. The later
 * tests check what bugs, mysteries and counters leave in a cell, and what a blast wave does to a
 * sweet; where routines do the work, stage time has to run before the result is read.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>
/// What a hit does to the covers of a cell, to sticks at its edges, and to things that lie on several cells.
/// </summary>
/// <remarks>On the boards a number is a sweet of that colour. "1,2" is a cell: row 1, column 2, both from 0.</remarks>
public sealed class CellDamageTests : BoardTest
{
    /// <summary>A cover loses a layer with each hit, and its cell goes through these codes.</summary>
    /// <param name="Points">What each of the hits brings.</param>
    /// <param name="Stones">How many stones each hit takes from the goal.</param>
    /// <param name="Jellies">The same for jelly.</param>
    private sealed record Cover(string Name, int[] Codes, int[] Points, int Stones = 0, int Jellies = 0);

    /// <summary>
    /// Codes holds one entry more than Points: hit number i turns Codes[i] into Codes[i + 1] and
    /// brings Points[i]. For "jelly" that is 42 to 43 and 43 to 46, with 500 points each. Stones
    /// and Jellies hold for each hit of the row, not for their sum. A row that repeats its code,
    /// such as 46 to 46, states that a hit changes nothing.
    /// </summary>
    private static readonly Cover[] Covers =
    [
        new("stones over strong jelly", [3, 6, 9, 12, 42], [0, 1000, 1000, 1000], Stones: 1),
        new("stones over jelly", [4, 7, 10, 13, 43], [0, 1000, 1000, 1000], Stones: 1),
        new("stones", [5, 8, 11, 14, 46], [0, 1000, 1000, 0], Stones: 1),
        new("stones over an empty cell with jelly", [22, 25, 28, 31, 43], [0, 0, 0, 0], Stones: 1),
        new("stones over an empty cell", [23, 26, 29, 32, 46], [0, 0, 0, 0], Stones: 1),
        new("stones over an empty cell with strong jelly", [24, 27, 30, 42], [0, 0, 0], Stones: 1),
        new("wafer over strong jelly", [53, 9], [0], Stones: 1),
        new("wafer over jelly", [54, 10], [0], Stones: 1),
        new("wafer", [55, 11], [0], Stones: 1),
        new("wafer over an empty cell with strong jelly", [56, 27], [0], Stones: 1),
        new("wafer over an empty cell with jelly", [57, 28], [0], Stones: 1),
        new("wafer over an empty cell", [58, 29], [0], Stones: 1),
        new("layer stack", [35, 34, 33, 17, 16, 15, 46], [100, 100, 100, 100, 100, 800]),
        new("jam over strong jelly", [18, 42], [0]),
        new("jam over jelly", [19, 43], [0]),
        new("jam", [20, 46], [0]),
        new("jam over an empty cell with strong jelly", [36, 42], [0]),
        new("jam over an empty cell with jelly", [37, 43], [0]),
        new("jam over an empty cell", [38, 46], [0]),
        new("wire over strong jelly", [39, 42], [1500]),
        new("wire over jelly", [40, 43], [1500]),
        new("wire", [41, 46], [1500]),
        new("jelly", [42, 43, 46], [500, 500], Jellies: 1),
        new("strong jelly of an empty cell", [44, 43], [500], Jellies: 1),
        new("jelly of an empty cell", [45, 46], [500], Jellies: 1),
        new("web", [49, 48, 46], [0, 0]),
        new("cloud", [52, 51, 50, 46], [0, 0, 0]),
        new("empty cell", [47, 46], [0]),
        new("plain cell", [46, 46], [0]),
        new("hole", [0, 0], [0]),
        new("hole without a frame", [1, 1], [0]),
        new("chocolate factory", [2, 2], [0]),
        new("exit for stars", [59, 59], [0]),
    ];

    /// <summary>Each hit on each of the covers.</summary>
    public static TheoryData<string, int, int, int, int, int> Hits()
    {
        // Each hit becomes a case of its own, so a failure names one layer and not a whole chain.
        // The loop runs over the points; a surplus code at the end of a row would go untested,
        // while a missing one would throw here.
        TheoryData<string, int, int, int, int, int> hits = [];
        foreach (var (name, codes, points, stones, jellies) in Covers)
            for (var hit = 0; hit < points.Length; hit++)
                hits.Add(name, codes[hit], codes[hit + 1], points[hit], stones, jellies);
        return hits;
    }

    /// <summary>
    /// The code is written straight into the cell, so a deep layer is tested without the hits that
    /// normally lead to it. A new board for each case lets the score be compared as a total.
    /// </summary>
    [Theory, MemberData(nameof(Hits))]
    public void Every_cover_gives_way_to_what_is_below_it(
        string cover,
        int code,
        int after,
        int points,
        int stones,
        int jellies
    )
    {
        // The counters need something to lose, and what a hit took is measured as the distance
        // from this start: one stone leaves 9, and 10 - 9 is the expected 1.
        const int atFirst = 10;
        var board = Build("1 2 / 3 4");
        var cell = At("0,0");
        cell.Code = code;
        board.Set("stoneHitsLeft", atFirst);
        board.Set("jellyLeft", atFirst);

        Hit(cell);

        Assert.True(cell.Code == after, $"{cover}: {code} becomes {cell.Code}, not {after}");
        Assert.Equal(points, board.Score.Points);
        Assert.Equal(stones, atFirst - board.Stones.Left);
        Assert.Equal(jellies, atFirst - board.Jelly.Left);
    }

    /// <summary>
    /// When its last layer goes, a cover normally leaves the code that belongs to it. A former code
    /// noted on the tile takes precedence, so all of these covers must end as strong jelly here.
    /// </summary>
    [Fact]
    public void A_covered_cell_becomes_what_it_was_before()
    {
        int[] coversOfOneLayer =
        [
            CellCode.LastStone,
            CellCode.FirstLayerStack,
            CellCode.LastSpreadJam,
            CellCode.LastVacantStone,
            CellCode.LastVacantSpreadJam,
            CellCode.LastWired,
            CellCode.FirstCloud,
        ];
        Build("1 2 / 3 4");
        var cell = At("0,0");
        foreach (var cover in coversOfOneLayer)
        {
            cell.Code = cover;
            // The former code is kept as text in a child of the tile. It serves for one uncovering
            // only and is destroyed with it, so each pass lays a new one.
            var former = new SceneObject(LaidCovers.FormerCode, cell.Tile);
            former.Add<TextView>().Text = $"{CellCode.StrongJelly}";
            // All passes hit the same cell, and a cell loses only one layer in a step. Without
            // this the second cover would stay.
            Board.Instance!.StepHits.ForgetCells();
            Hit(cell);
            Assert.Equal(CellCode.StrongJelly, cell.Code);
            // The variable still holds its reference, so this is true only because the engine's
            // own comparison treats a destroyed object as null.
            Assert.True(former == null);
        }
    }

    [Fact]
    public void A_cell_loses_one_layer_in_a_cascade_step()
    {
        var board = Build("1 2 3 / 4 1 2\ncodes / . . . / . StrongJelly .");

        // Matches on all sides of the jelly and twice on it.
        foreach (var place in new[] { "0,1", "1,0", "1,2", "1,1", "1,1" })
            HitByMatch(At(place));
        // Five hits have cost one layer. If both direct matches counted, the jelly would be gone
        // and the cell plain.
        Assert.Equal(CellCode.Jelly, At("1,1").Code);

        // Forgetting the cells is enough for a second hit here, as the board has no sticks or
        // objects of several cells.
        board.StepHits.ForgetCells();
        Hit(At("1,1"));
        Assert.Equal(CellCode.Plain, At("1,1").Code);
    }

    /// <summary>
    /// The match is at 1,1. Stones lie above it at 0,1, to its right at 1,2, below it at 2,1 behind
    /// the stick, and at its corner at 0,2; to its left is open jelly.
    /// </summary>
    [Fact]
    public void Only_covers_beside_a_match_are_hit_and_none_behind_a_stick()
    {
        // A vacant cell with jelly, under stones of four and of three layers.
        const int fourStones = 22,
            threeStones = 25;
        Build(
            $"""
            1 2 3 4
            4 1 2 3
            1 2 3 4
            codes
            . DoubleStone DoubleStone .
            StrongJelly . {fourStones} .
            . DoubleStone . .
            stick 1,1 2,1
            """
        );
        // Read before the hit, so that the two spared stones can be compared with what the builder
        // made of the name.
        var doubleStone = At("0,1").Code;
        HitByMatch(At("1,1"));

        // Above and to the right of the match a layer is gone. To the left there is no cover but jelly.
        Assert.Equal(CellCode.LastStone, At("0,1").Code);
        // One layer of four is gone, the same step from 22 to 25 as in the table of covers.
        Assert.Equal(threeStones, At("1,2").Code);
        Assert.Equal(CellCode.StrongJelly, At("1,0").Code);

        // One stone touches only the corner, the other lies behind the stick.
        Assert.Equal(doubleStone, At("0,2").Code);
        Assert.Equal(doubleStone, At("2,1").Code);
    }

    /// <summary>
    /// The StripeUp row has the same cause as the first two and still loses a layer. So it is the
    /// lock or the rock that protects the jelly, not the cause of the hit, and the hammer gets past
    /// that.
    /// </summary>
    [Theory]
    [InlineData(PieceKind.Lock, false, CellCode.StrongJelly)]
    [InlineData(PieceKind.Rock, false, CellCode.StrongJelly)]
    [InlineData(PieceKind.Lock, true, CellCode.Jelly)]
    [InlineData(PieceKind.StripeUp, false, CellCode.Jelly)]
    public void Some_objects_keep_the_jelly_below_them_but_not_from_the_hammer(int kind, bool byHammer, int after)
    {
        var board = Build($"1:{kind} 2 / 3 4");
        At("0,0").Code = CellCode.StrongJelly;
        board.HitCell(At("0,0"), byHammer ? HitCause.Hammer : HitCause.MatchBeside);
        Assert.Equal(after, At("0,0").Code);
    }

    /// <summary>
    /// Both sticks touch 0,0. The first hit takes one from the breakable stick; the second, at its
    /// other end, falls in the same step and takes nothing. The stick given without a number also
    /// reads 1, but stays when the other breaks.
    /// </summary>
    [Fact]
    public void A_stick_breaks_by_its_hits_in_different_steps()
    {
        // The first stick breaks with its second hit, the other one never.
        var board = Build("1 2 / 3 4\nstick 0,0 0,1 2\nstick 0,0 1,0");
        Hit(At("0,0"));
        Hit(At("0,1"));
        Assert.Equal([1, 1], board.Sticks.All.Select(stick => stick.HitsLeft));

        NextStep();
        Hit(At("0,0"));
        Assert.False(Assert.Single(board.Sticks.All).IsBreakable);
    }

    /// <summary>
    /// Cells 0,0 and 0,1 belong to the blast. The stick between them breaks, while the one from 0,1
    /// to 0,2 has only one end inside and is spared. Cell 1,1 is hit but not part of the blast, so
    /// its stick breaks as by any hit.
    /// </summary>
    [Fact]
    public void A_blast_spares_the_sticks_at_its_rim()
    {
        var board = Build("1 2 3 / 4 1 2\nstick 0,0 0,1 1\nstick 0,1 0,2 1\nstick 1,1 1,2 1");
        board.BlastTrail.BeginAt(At("0,0"));
        board.BlastTrail.BeginAt(At("0,1"));
        Hit(At("0,1"));
        Hit(At("1,1"));

        // The stick between 0,1 and 0,2 stands where the blast ends.
        var left = Assert.Single(board.Sticks.All);
        Assert.Equal("0,1", left.First.ToString());
    }

    [Fact]
    public void A_party_pack_opens_at_half_its_count_and_is_given_out_at_the_end()
    {
        // Three of its five hits are left.
        var board = Build("1:PartyPack 2 / 3 4\ntext 0,0 main 3\ntext 0,0 total 5");
        var pack = At("0,0").Piece!;
        foreach (var left in new[] { 2, 1, 0 })
        {
            // The pack is hit from the cell beside it, never directly. As it is the same cell in
            // each pass, a new step must begin before the next one.
            HitByMatch(At("0,1"));
            Assert.Equal(left, pack.CountOf(Shown));
            // The pack is put down for opening with its last hit, not before.
            Assert.Equal(left == 0, board.Read("partyPacksToOpen").Length > 0);
            NextStep();
        }
    }

    /// <summary>
    /// The patch starts with four layers: three hits leave 3, 2 and 1 while the cell keeps the code
    /// of snow, and the fourth uncovers the jelly that was handed over as the former code.
    /// </summary>
    [Fact]
    public void Snow_melts_in_its_layers_and_gives_the_cell_back()
    {
        Build("1 2 / 3 4");
        var cell = At("0,0");
        cell.Code = CellCode.Snow;
        var snow = new SceneObject("SnowObject", cell.Tile.Require("root"));
        snow.Add<SnowPatch>().Cover(formerCode: CellCode.Jelly, isCrossing: false);
        for (var layer = 3; layer >= 1; layer--)
        {
            Hit(cell);
            Assert.Equal(layer, snow.Require<SnowPatch>().LayersLeft);
            Assert.Equal(CellCode.Snow, cell.Code);
            NextStep();
        }

        Hit(cell);
        Assert.Equal(CellCode.Jelly, cell.Code);
        Assert.True(snow == null);
    }

    /// <summary>
    /// The health of the bomb is a text on the tile of its first cell, whichever cell is hit. If
    /// each cell counted, a health of 2 would be used up after two of the four hits.
    /// </summary>
    [Fact]
    public void An_object_of_several_cells_takes_one_hit_in_a_step()
    {
        var board = Build("1 2 / 3 4\ncodes / VacantStone VacantStone / VacantStone VacantStone");
        List<Cell> cells = [At("0,0"), At("0,1"), At("1,0"), At("1,1")];
        board.BigBombs.Add(new BigBomb(cells));
        var health = new SceneObject("health", cells[0].Tile);
        health.Add<TextView>().Text = "2";

        // Hits on all its cells in one step are one hit.
        foreach (var cell in cells)
            Hit(cell);
        Assert.Equal(1, cells[0].Tile.CountOf("health"));
        Assert.Equal(700, board.Score.Points);
        Assert.Equal(0, board.Counted(OrderId.BigBomb));

        // The second breaks it.
        NextStep();
        foreach (var cell in cells)
            Hit(cell);
        Assert.Equal(0, cells[0].Tile.CountOf("health"));
        // The score is a total: 700 for the first hit and 5700 for the one that breaks the bomb.
        Assert.Equal(6400, board.Score.Points);
        Assert.Equal(1, board.Counted(OrderId.BigBomb));

        // It is not counted once more.
        NextStep();
        Hit(cells[1]);
        Assert.Equal(1, board.Counted(OrderId.BigBomb));
    }

    /// <summary>
    /// Each cell counts its own covers, and both share the list of all cells. The object is
    /// reported once, by its first cell, and only when no cell has a cover left.
    /// </summary>
    [Fact]
    public void A_hidden_object_is_ready_once_all_its_covers_are_torn()
    {
        var board = Build("1 2 / 3 4\ncodes / Jelly . / . .");
        List<Cell> cells = [At("0,0"), At("0,1")];
        foreach (var cell in cells)
        {
            var hidden = cell.Tile.Add<HiddenObjectCell>();
            (hidden.CoversLeft, hidden.AllCells) = (1, cells);
        }

        Hit(cells[0]);
        Assert.Empty(board.HiddenObjects.ReadyHiddenObjects);
        Hit(cells[1]);
        Assert.Equal(cells[0], Assert.Single(board.HiddenObjects.ReadyHiddenObjects));
        // The hit was spent on the cover of the hidden object, so the jelly in the same cell has
        // not lost its layer.
        Assert.Equal(CellCode.Jelly, cells[0].Code);
    }

    private static void Hit(Cell cell) => Board.Instance!.HitCell(cell);

    /// <summary>A match also hits what lies beside its cells.</summary>
    private static void HitByMatch(Cell cell) => Board.Instance!.HitCell(cell, HitCause.Match);

    /// <summary>What the start of a cascade step forgets.</summary>
    private static void NextStep()
    {
        // The cells, sticks, pieces and big bombs already hit are remembered separately, and all
        // four must be cleared for a full new step. The fields are reached by name, so the
        // compiler does not notice when one is renamed on the board.
        var board = Board.Instance!;
        board.StepHits.ForgetCells();
        board.Set("hitSticks", "");
        board.Set("hitPieces", "");
        NamedFields.Set(board, "hitBigBombs", "");
    }

    /// <summary>A goal may count these covers, so the bug must not replace them.</summary>
    [Theory]
    [InlineData(StoneOverJelly)]
    [InlineData(WireOverJelly)]
    [InlineData(JamOverJelly)]
    public void A_bad_bug_leaves_the_cover_that_it_sat_under(int code)
    {
        const int stone = 6;
        var board = Build($"1 2 3 / 2 1 4\ncodes / . . . / . {code} .\nobjectives Jelly Stone");
        var (jelly, stones) = (board.Jelly.Left, board.Stones.Left);
        // The bug itself has gone by the time its surprise is laid. The call must therefore fill
        // the cell with a sweet even when it lays nothing.
        At("1,1").Piece = null;
        board.SurpriseCovers.LeaveAfterCreature(At("1,1"), stone);
        Assert.Equal(code, At("1,1").Code);
        Assert.Equal(jelly, board.Jelly.Left);
        Assert.Equal(stones, board.Stones.Left);
        Assert.True(At("1,1").Piece!.IsKind(PieceKind.Sweet));
    }

    /// <summary>
    /// The code just below a cover on a plain cell is the same cover over jelly: in the table 40 is
    /// wire over jelly and 41 is wire alone. They are constants because attributes accept nothing
    /// else.
    /// </summary>
    private const int StoneOverJelly = CellCode.LastStone - 1,
        WireOverJelly = CellCode.LastWired - 1,
        JamOverJelly = CellCode.LastSpreadJam - 1;

    [Fact]
    public void Nothing_that_a_goal_counts_is_laid_over_a_hidden_picture()
    {
        const int doubleStoneOverJelly = 1;
        var board = Build(
            $"1 2 3 / 2 1 4 / 3 4 1\nobjectives Jelly Stone\nset badBugSurprises {doubleStoneOverJelly}:100"
        );
        // Read before the picture is placed, so the comparison below also shows that the jelly
        // which comes with the picture does not raise the goal.
        var (jelly, stones) = (board.Jelly.Left, board.Stones.Left);
        List<Cell> cells = [At("0,1"), At("1,1"), At("2,1")];
        board.HiddenObjectPlaces.Place(cells, isStanding: true);

        // A bug and two counters want to lay something there.
        board.SurpriseCovers.LeaveAfterCreature(cells[0], doubleStoneOverJelly);
        // The bug acts at once and is told its surprise. This counter is given only the cell and
        // depends on the surprises set for the board; both counters are routines and need stage
        // time to finish.
        board.StartRoutine(board.CounterSteps.LeaveSurprise(cells[1]));
        board.StartRoutine(board.CounterStones.LayStone(cells[2]));
        Stage.Run(1);

        Assert.Equal(jelly, board.Jelly.Left);
        Assert.Equal(stones, board.Stones.Left);
        Assert.All(cells, cell =>
        {
            // The board was built without codes, so this strong jelly came with the picture. A
            // stone laid over it would have changed the code.
            Assert.Equal(CellCode.StrongJelly, cell.Code);
            Assert.Equal(PieceKind.Sweet, cell.Piece!.Kind());
        });
    }

    /// <summary>
    /// Trays are emptied by drops, which only come while trays are asked for. Else a tray would lie over the jelly for
    /// good.
    /// </summary>
    [Theory]
    [InlineData("Jelly", CellCode.Jelly)]
    [InlineData("Jelly Tray", CellCode.TrayOrWeb)]
    public void A_tray_is_left_behind_only_while_trays_are_asked_for(string goals, int left)
    {
        // The same surprise reaches one cell by the bug, to which it is passed, and the other by
        // the counter, which takes it from the setting. Both must heed the goals: without trays
        // among them the jelly stays as it was.
        const int tray = 27;
        var board = Build(
            $"1 2 3 / 2 1 4\ncodes / Jelly . Jelly / . . .\nobjectives {goals}\nset badBugSurprises {tray}:100"
        );
        board.SurpriseCovers.LeaveAfterCreature(At("0,0"), tray);
        board.StartRoutine(board.CounterSteps.LeaveSurprise(At("0,2")));
        Stage.Run(1);
        Assert.Equal(left, At("0,0").Code);
        Assert.Equal(left, At("0,2").Code);
    }

    /// <summary>
    /// The wave beside row 0 pushes the sweet at 1,2. It has to return to its old place in the row
    /// and column but keep the depth it was given meanwhile; a wave that wrote back the whole
    /// position it began with would fail here.
    /// </summary>
    [Fact]
    public void The_wave_of_a_blast_leaves_a_creature_in_front()
    {
        var board = Build("1 2 3 4 5 / 3 4 2 1 2 / 5 1 4 3 1 / 2 3 5 4 2 / 4 5 1 2 3");
        const float inFront = -0.1f;
        var pushed = At("1,2").Piece!;
        var place = pushed.LocalPosition;
        board.BlastWaves.RunBesideRow(At("0,2"));
        Stage.Run(0.1f);

        // While the wave pushes it, a creature comes to the front.
        pushed.LocalPosition = pushed.LocalPosition with { Z = inFront };
        Stage.Run(0.3f);
        Assert.Equal(inFront, pushed.LocalPosition.Z);
        Stage.Run(1);
        Assert.Equal(place with { Z = inFront }, pushed.LocalPosition);
    }

    /// <summary>By the wave of a blast, and by a mystery that a stripe with a wrapper has opened.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_sweet_that_is_wired_during_a_blast_fits_under_its_wire(bool isCombination)
    {
        // Wire is the only bad surprise set, and the chance of 100 makes the mystery turn out bad,
        // so the result does not depend on luck.
        const int wire = 15;
        var board = Build(
            "1 2 3 4 5 / 3 4 2:Mystery 1 2 / 5 1 4 3 1 / 2 3 5 4 2 / 4 5 1 2 3 / 1 2 3:StripeUp 4:Wrapper 5\n"
                + $"set badMysterySurprises {wire}:100\nset badMysteryChance 100"
        );
        if (isCombination)
            StartAction("swipe 5,2 right");
        else
        {
            // The wave is already moving the sweet when the wire is laid. Whatever the wave does
            // to the size on its way out must not undo the smaller size that the wire needs.
            board.BlastWaves.RunBesideRow(At("0,2"));
            Stage.Run(0.3f);
            board.SurpriseCovers.LeaveAfterCreature(At("1,2"), wire);
        }

        // Long enough for the blast, the wave and the falling sweets to end, since the size is
        // checked at rest.
        Stage.Run(4);
        const float sizeUnderWire = 0.85f;
        Assert.Equal(CellCode.LastWired, At("1,2").Code);
        Assert.Equal(sizeUnderWire, At("1,2").Piece!.LocalScale.X);
    }
}
