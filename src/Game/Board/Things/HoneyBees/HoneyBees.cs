using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// A honey bee sits in a jar that never moves. Matches beside the jar and blasts over it count down the number on it.
/// Then it breaks, and the bee comes out, see <see cref="HoneyBeeThrows"/>.
/// </summary>
public sealed class HoneyBees : BoardThing
{
    private HoneyBeeThrows HoneyBeeThrows => field ??= Create<HoneyBeeThrows>();

    /// <summary>The jar with the bee, below its piece.</summary>
    internal const string FigureName = "HoneyBee";

    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsForHit = 300;

    /// <summary>
    /// What the level says of each bee, in the order of their cells, for <see cref="HoneyBeePlan.Parse"/>.
    /// </summary>
    private readonly List<string> honeyBeeRules = [];

    /// <summary>Bees made so far. The next one gets the rule at this place of the list above.</summary>
    private int honeyBeesMade;

    /// <summary>Cells of jars whose number has run out. The bees come out with the next fall.</summary>
    private readonly List<Cell> brokenBeeJars = [];

    internal void Read(LevelDocument level)
    {
        if (level.FindElement("HoneyBee") is not { } bees)
            return;
        foreach (var bee in bees.GetElements("BeeCount"))
        {
            if (bee.Value.Split('_').Length < 3)
                throw new LevelException("HoneyBee/BeeCount", $"\"{bee.Value}\" needs three parts");
            honeyBeeRules.Add(bee.Value);
        }
    }

    /// <param name="colour">Of the jar, and of the honey jars that the bee makes. 0 keeps that of the sweet.</param>
    /// <param name="defaultHits">Until the bee is free, if the level says nothing of this one.</param>
    public void Make(SceneObject piece, int colour, int defaultHits)
    {
        if (colour != 0)
            Recolour(piece, colour);
        ReplacePicture(piece, "GamePlay/HoneyBee-" + FormatNumber(piece.Colour()), FigureName, Vector3.Zero);
        var rules = honeyBeeRules.ElementAtOrDefault(honeyBeesMade);
        honeyBeesMade++;
        var plan = rules is null ? HoneyBeePlan.WithDefaultThrows(defaultHits) : HoneyBeePlan.Parse(rules);
        piece.GetOrAdd<HoneyBee>().Throws = plan.Throws;
        ShowHits(piece, plan.Hits);
        piece.PreventSweetMatches("HoneyBee");
        piece.SetKind(PieceKind.HoneyBee);
        LoadSoundSet("HoneyBeeSounds");
    }

    private static void ShowHits(SceneObject piece, int hits)
    {
        var label = AddPart(piece, "GamePlay/TextMeshProContainerHBee", CountPart, CountCorner with { Z = -0.001f });
        if (label == null)
            return;
        label.LocalScale = new Vector3(0.45f, 0.45f, 1);
        label.Require<TextView>().Text = FormatNumber(hits);
    }

    private void Hit(Cell cell)
    {
        var jar = cell.Piece;
        if (jar == null)
            return;
        var left = jar.GetNumber(CountPart) ?? 0;
        jar.DoShakePosition(0.5f, new Vector3(-0.2f, 0, 0), 50);
        jar.ShowPart(CountPart + "/letter back", true);
        PlaySound(GetSound("HoneyBeeSounds", "bee_jar_count_decrease"));
        AddPoints(PointsForHit);
        if (left > 1)
        {
            jar.SetNumber(CountPart, left - 1);
            return;
        }

        brokenBeeJars.AddOnce(cell);
    }

    /// <summary>The bees of all broken jars come out at once.</summary>
    internal IEnumerator<Wait> Release()
    {
        const float timeOfThrows = HoneyBeeThrows.TimeUntilThrow + HoneyBeeFlight.TimeUntilJar + 0.35f;
        var jars = brokenBeeJars.FindAll(cell => HoldsKind(cell, PieceKind.HoneyBee));
        brokenBeeJars.Clear();
        if (jars.Count == 0)
            yield break;

        var sweets = Grid.GetPlainSweetCells();
        // Without sweets to throw at, the bees stay. The number on their jars is still 1, so the next hit frees them.
        if (sweets.Count == 0)
            yield break;

        foreach (var cell in jars)
        {
            // If the bees before it have taken the last sweets, this one goes without throwing.
            if (sweets.Count > 0)
                HoneyBeeThrows.Release(cell, sweets);
            ClearCell(cell, cell.Piece, shrinks: false);
        }

        yield return Wait.Seconds(timeOfThrows);
        HoneyBeeThrows.LightBoard();
    }

    // ---- Their rules, for the board and its levels ----

    private const Trait Traits =
        ClearedByBlasts | ClearedByTwoBombs | Post | HitWithoutStick | RocketObstacle | BlocksWebs | BlocksFrogs;

    internal static ThingRules Rules => new(Traits)
    {
        HitAnywhere = AtOnce((board, hit) => board.HoneyBees.Hit(hit.Cell)),
        Forms =
        [
            new(LevelId.HoneyBees, "HoneyBee-{c}", at =>
                at.Board.HoneyBees.Make(at.Piece, at.Colour, at.Count ?? HoneyBeePlan.DefaultHits)
            )
            {
                HasColours = true,
            },
        ],
    };
}
