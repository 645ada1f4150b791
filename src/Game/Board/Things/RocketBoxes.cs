using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Rocket boxes count down, paint a line of sweets in their colour at the end of the move, and load again.</summary>
public sealed class RocketBoxes : ThingOnBoard
{
    internal static Thing Row => new(TakenByBlasts | ClearedByTwoBombs | Stays | Heavy | BlocksIceBags
        | HitOnItsCell | HitAcrossStick | HitUnderCovers | RocketSpecial | BlocksCandyBags | KeepsFrogsOff | KeepsStonesOff)
    {
        HitAnywhere = AtOnce((board, hit) => board.RocketBoxes.case52(hit.Cell, true)),
        Forms =
        [
            new(LevelId.RocketBoxes, "RocketFromBox{c}", at => at.Board.RocketBoxes.GenerateRocketObj(at.Candy, at.Colour))
            {
                HasColours = true,
                Counts = new("rocketAdjecentCount", board => ref board.RocketBoxes.rocketAdjCountList) { RepeatsLast = true },
            },
        ],
    };

    private const string Load = "Rocket/Badge/count", Direction = "dir";

    /// <summary>Quarter turns to the left of a box that paints up, right, down or left.</summary>
    private static readonly int[] Angles = [0, -90, 180, 90];

    /// <summary>By direction: rows down and columns to the right for each cell of the line.</summary>
    private static readonly (int Down, int Right)[] PaintDirections = [(-1, 0), (0, 1), (1, 0), (0, -1)];

    /// <summary>What the level says of each: hits until it paints, and which way.</summary>
    private List<int> rocketAdjCountList = [], rocketDirectionList = [];

    /// <summary>Hit since they were last reloaded, and those that paint next.</summary>
    private readonly List<BlockManager> reducedRockets = [], readyRockets = [];

    internal void Read(LevelDocument level, LevelContents contents) =>
        rocketDirectionList = level.Counts("rocketDirection", contents.CountThings(LevelId.RocketBoxes), repeatsLast: true);

    private void GenerateRocketObj(SceneObject Candy, int candyNo)
    {
        Recolour(Candy, candyNo);
        var colour = Digits(Candy.Colour());
        Candy.Name = Candy.PlainName() + ",ColorRoCket";
        var look = Dress(Candy, "GamePlay/Squeezzer_" + colour, "Rocket", new Vector3(0, 0, -0.1f));
        var count = TakeFirst(rocketAdjCountList) ?? 3;
        var direction = TakeFirst(rocketDirectionList) ?? 1;
        Remember(Candy, Total, count);
        Remember(Candy, Direction, direction).Object.Tag = colour;
        Candy.SetKind(ObjectKind.RocketBox);
        if (look == null) return;
        var number = look.Require("Badge/count");
        number.Require<TextView>().Text = Digits(count);
        if (direction is < 1 or > 4) return;
        look.LocalAngle = Angles[direction - 1];
        look.Require("Badge").LocalAngle = -Angles[direction - 1];
    }

    /// <summary>Once a move, however many hits reach it.</summary>
    private void case52(BlockManager b, bool fromAdjecentMatch)
    {
        if (b._Candy == null || !reducedRockets.AddOnce(b)) return;
        AddPoints(fromAdjecentMatch ? 250 : 500, b);
        var left = Math.Max((b._Candy.CountOf(Load) ?? 1) - 1, 0);
        b._Candy.SetCount(Load, left);
        if (left == 0) readyRockets.AddOnce(b);
        TickOff(b._Candy.Find("Rocket"));
        var number = b._Candy.Find(Load);
        if (number != null) number.DoScale(0.65f, 0.07f).OnComplete(() => number.DoScale(1, 0.07f));
    }

    public bool AreReady => readyRockets.Count > 0;

    /// <summary>The next hit counts again for every box.</summary>
    internal void Reload() => reducedRockets.Clear();

    /// <summary>What they paint may fall and load others. No box is loaded twice, see <see cref="case52"/>.</summary>
    internal IEnumerator<Wait> Fire()
    {
        while (!gameComplete && readyRockets.Count > 0) yield return StartRoutine(FireOnce());
    }

    private IEnumerator<Wait> FireOnce()
    {
        List<BlockManager> painted = [];
        foreach (var box in readyRockets.Where(box => HoldsKind(box, ObjectKind.RocketBox)))
        {
            var line = LineOf(box);
            painted.AddRange(line);
            AddPoints(1000, box);
            Trigger(box._Candy, "Rocket", "push");
            // Shown anew, it sprays again.
            foreach (var shown in (bool[])[false, true]) box._Candy!.ShowPart("Rocket/Candy/Color_Par", shown);
            StartRoutine(rocketConversionProcess(line, box._Candy!.Require(Direction).Tag));
            box._Candy!.SetCount(Load, box._Candy!.CountOf(Total) ?? 1);
        }

        readyRockets.Clear();
        StartClip(GamePlaySounds.instance.rocketColorChange);
        yield return Wait.Seconds(1.3f);
        foreach (var cell in painted) Board.affectedBlock.AddOnce(cell);
        yield return StartRoutine(CheckAllAffectedColumns(true));
    }

    private List<BlockManager> LineOf(BlockManager box)
    {
        List<BlockManager> line = [];
        if (box._Candy!.CountOf(Direction) is not (>= 1 and <= 4 and var direction)) return line;
        var (down, right) = PaintDirections[direction - 1];
        for (var cell = Grid.CellAt(box._RowID + down, box._ColumnID + right); cell is not null; cell = Grid.CellAt(cell._RowID + down, cell._ColumnID + right))
            line.Add(cell);
        return line;
    }

    /// <summary>Gives plain sweets a colour, one after the other.</summary>
    private IEnumerator<Wait> rocketConversionProcess(List<BlockManager> blocksToConvert, string candyNo)
    {
        yield return Wait.Seconds(0.2f);
        foreach (var cell in blocksToConvert)
        {
            if (!HoldsKind(cell, ObjectKind.Candy) || cell._BlockType is < CellCode.FirstWired or > CellCode.Tray) continue;
            changeCandyColor(cell._Candy!, candyNo.TryParseInt(1), false);
            yield return Wait.Seconds(0.04f);
        }
    }
}
