using Pelloria.Engine;
using Xunit;
using static Pelloria.Game.CellCode;
using static Pelloria.Game.StoneCode;
using static Pelloria.Game.Tests.Boards.CodeNames;

namespace Pelloria.Game.Tests.Boards;

/// <summary>Each hit takes a layer from what covers a cell, until the plain cell is left.</summary>
/// <remarks>
/// On the boards a number is a sweet of that colour and "2:Key" a key of colour 2.
/// "1,2" is a cell: row 1, column 2, both from 0.
/// </remarks>
public sealed class CoverDamageTests : CellDamageTest
{
    /// <summary>Four layers of stone, and what is left of them after each hit.</summary>
    private static readonly int[] FourStones = [Four, Three, Two, One],
        FourVacantStones = [VacantFour, VacantThree, VacantTwo, VacantOne];

    /// <summary>The same for a stack of six layers. High stacks have codes of their own.</summary>
    private static readonly int[] SixLayers =
    [
        FirstHighLayerStack + 2, FirstHighLayerStack + 1, FirstHighLayerStack,
        FirstLayerStack + 2, FirstLayerStack + 1, FirstLayerStack,
    ];

    /// <summary>
    /// The covers, and what becomes of each with every hit. Layers of stone over a sweet bring points, but not the
    /// first of four, nor the last one if no jelly lies below it. "Vacant" covers lie over an empty cell.
    /// </summary>
    private static readonly Cover[] Covers =
    [
        new(
            "stones over strong jelly",
            [.. Codes(FourStones, OverStrongJelly), StrongJelly],
            [0, 1000, 1000, 1000],
            Stones: 1
        ),
        new("stones over jelly", [.. Codes(FourStones, OverJelly), Jelly], [0, 1000, 1000, 1000], Stones: 1),
        new("stones", [.. Codes(FourStones, OverPlain), Plain], [0, 1000, 1000, 0], Stones: 1),
        new("vacant stones over jelly", [.. Codes(FourVacantStones, OverJelly), Jelly], [0, 0, 0, 0], Stones: 1),
        new("vacant stones", [.. Codes(FourVacantStones, OverPlain), Plain], [0, 0, 0, 0], Stones: 1),
        // Four of them over strong jelly would have the code of snow.
        new(
            "three vacant stones over strong jelly",
            [VacantThree, VacantTwo, VacantOne, StrongJelly],
            [0, 0, 0],
            Stones: 1
        ),
        // A wafer has three layers. The first hit leaves two stones.
        new("wafer over strong jelly", [FirstWafer + OverStrongJelly, Two + OverStrongJelly], [0], Stones: 1),
        new("wafer over jelly", [FirstWafer + OverJelly, Two + OverJelly], [0], Stones: 1),
        new("wafer", [FirstWafer + OverPlain, Two + OverPlain], [0], Stones: 1),
        new(
            "vacant wafer over strong jelly",
            [FirstVacantWafer + OverStrongJelly, VacantTwo + OverStrongJelly],
            [0],
            Stones: 1
        ),
        new("vacant wafer over jelly", [FirstVacantWafer + OverJelly, VacantTwo + OverJelly], [0], Stones: 1),
        new("vacant wafer", [FirstVacantWafer + OverPlain, VacantTwo + OverPlain], [0], Stones: 1),
        new("layer stack", [.. SixLayers, Plain], [100, 100, 100, 100, 100, 800]),
        new("jam over strong jelly", [FirstSpreadJam + OverStrongJelly, StrongJelly], [0]),
        new("jam over jelly", [FirstSpreadJam + OverJelly, Jelly], [0]),
        new("jam", [FirstSpreadJam + OverPlain, Plain], [0]),
        new("vacant jam over strong jelly", [FirstVacantSpreadJam + OverStrongJelly, StrongJelly], [0]),
        new("vacant jam over jelly", [FirstVacantSpreadJam + OverJelly, Jelly], [0]),
        new("vacant jam", [FirstVacantSpreadJam + OverPlain, Plain], [0]),
        new("wire over strong jelly", [FirstWired + OverStrongJelly, StrongJelly], [1500]),
        new("wire over jelly", [FirstWired + OverJelly, Jelly], [1500]),
        new("wire", [FirstWired + OverPlain, Plain], [1500]),
        new("jelly", [StrongJelly, Jelly, Plain], [500, 500], Jellies: 1),
        new("strong jelly of an empty cell", [VacantStrongJelly, Jelly], [500], Jellies: 1),
        new("jelly of an empty cell", [VacantJelly, Plain], [500], Jellies: 1),
        new("web", [DoubleWeb, TrayOrWeb, Plain], [0, 0]),
        new("cloud", [LastCloud, LastCloud - 1, FirstCloud, Plain], [0, 0, 0]),
        new("empty cell", [VacantPlain, Plain], [0]),
        new("plain cell", [Plain, Plain], [0]),
        new("hole", [Hole, Hole], [0]),
        new("hole without a frame", [Wall, Wall], [0]),
        new("chocolate factory", [ChocolateFactory, ChocolateFactory], [0]),
        new("exit for stars", [StarExit, StarExit], [0]),
    ];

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
        const int atFirst = 10;
        var board = Build("1 2 / 3 4");
        var cell = At("0,0");
        cell.Code = code;
        board.Set("stoneHitsLeft", atFirst);
        board.Set("jellyLeft", atFirst);

        Hit(cell);

        Assert.True(cell.Code == after, $"{cover}: {code} becomes {cell.Code}, not {after}");
        Assert.Equal(points, board.Score.Points);
        Assert.Equal(stones, atFirst - board.Stones.HitsLeft);
        Assert.Equal(jellies, atFirst - board.Jelly.LayersLeft);
    }

    [Fact]
    public void A_covered_cell_becomes_what_it_was_before()
    {
        int[] coversOfOneLayer =
        [
            LastStone,
            FirstLayerStack,
            LastSpreadJam,
            LastVacantStone,
            LastVacantSpreadJam,
            LastWired,
            FirstCloud,
        ];
        Build("1 2 / 3 4");
        var cell = At("0,0");
        foreach (var cover in coversOfOneLayer)
        {
            cell.Code = cover;
            var former = new SceneObject(CoverPlacer.FormerCode, cell.Tile);
            former.Add<TextView>().Text = $"{StrongJelly}";
            Board.Instance!.StepHits.ResetCells();
            Hit(cell);
            Assert.Equal(StrongJelly, cell.Code);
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
        Assert.Equal(Jelly, At("1,1").Code);

        board.StepHits.ResetCells();
        Hit(At("1,1"));
        Assert.Equal(Plain, At("1,1").Code);
    }

    [Fact]
    public void Only_covers_beside_a_match_are_hit_and_none_behind_a_stick()
    {
        const int fourStones = VacantFour + OverJelly,
            threeStones = VacantThree + OverJelly;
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
        HitByMatch(At("1,1"));

        // Above and to the right of the match a layer is gone. To the left there is no cover but jelly.
        Assert.Equal(LastStone, At("0,1").Code);
        Assert.Equal(threeStones, At("1,2").Code);
        Assert.Equal(StrongJelly, At("1,0").Code);

        // One stone touches only the corner, the other lies behind the stick.
        Assert.Equal(TwoStones, At("0,2").Code);
        Assert.Equal(TwoStones, At("2,1").Code);
    }

    [Theory]
    [InlineData(PieceKind.Lock, false, StrongJelly)]
    [InlineData(PieceKind.Rock, false, StrongJelly)]
    [InlineData(PieceKind.Lock, true, Jelly)]
    [InlineData(PieceKind.StripeUp, false, Jelly)]
    public void Some_objects_keep_the_jelly_below_them_but_not_from_the_hammer(int kind, bool byHammer, int after)
    {
        var board = Build($"1:{kind} 2 / 3 4");
        At("0,0").Code = StrongJelly;
        board.HitCell(At("0,0"), byHammer ? HitCause.Hammer : HitCause.MatchBeside);
        Assert.Equal(after, At("0,0").Code);
    }

    [Fact]
    public void Snow_melts_in_its_layers_and_gives_the_cell_back()
    {
        Build("1 2 / 3 4");
        var cell = At("0,0");
        cell.Code = Snow;
        var snow = new SceneObject("SnowObject", cell.Tile.Require("root"));
        snow.Add<SnowPatch>().Cover(originalCode: Jelly, isCrossing: false);
        for (var layer = 3; layer >= 1; layer--)
        {
            Hit(cell);
            Assert.Equal(layer, snow.Require<SnowPatch>().LayersLeft);
            Assert.Equal(Snow, cell.Code);
            NextStep();
        }

        Hit(cell);
        Assert.Equal(Jelly, cell.Code);
        Assert.True(snow == null);
    }

    // There is also a type of this name.
    private const int Jelly = CellCode.Jelly;

    /// <summary>A cover loses a layer with each hit, and its cell goes through these codes.</summary>
    /// <param name="Points">What each of the hits brings.</param>
    /// <param name="Stones">How many stones each hit takes from the goal.</param>
    /// <param name="Jellies">The same for jelly.</param>
    private sealed record Cover(string Name, int[] Codes, int[] Points, int Stones = 0, int Jellies = 0);

    /// <summary>The codes of stones over the same jelly, or over none.</summary>
    /// <param name="over">Like <see cref="OverJelly"/>.</param>
    private static IEnumerable<int> Codes(int[] stones, int over) => stones.Select(stone => stone + over);

    /// <summary>Each hit on each of the covers.</summary>
    public static TheoryData<string, int, int, int, int, int> Hits()
    {
        TheoryData<string, int, int, int, int, int> hits = [];
        foreach (var (name, codes, points, stones, jellies) in Covers)
            for (var hit = 0; hit < points.Length; hit++)
                hits.Add(name, codes[hit], codes[hit + 1], points[hit], stones, jellies);
        return hits;
    }
}
