using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// A honey bee sits in a jar that never moves. Matches beside the jar and blasts over it count down the number on it.
/// Then it breaks: the bee flies up and throws honey at some sweets, which become honey jars.
/// </summary>
public sealed class HoneyBees : ThingOnBoard
{
    private const Trait Traits =
        TakenByBlasts | ClearedByTwoBombs | Post | HitWithoutStick | RocketObstacle | KeepsWebsOff | KeepsFrogsOff;

    internal static ThingRules Row => new(Traits)
    {
        HitAnywhere = AtOnce((board, hit) => board.HoneyBees.Hit(hit.Cell)),
        Forms =
        [
            new(LevelId.HoneyBees, "HoneyBee-{c}", at => at.Board.HoneyBees.Make(at.Piece, at.Colour, at.Count ?? HoneyBee.UsualHits))
            {
                HasColours = true,
            },
        ],
    };

    /// <summary>The jar with the bee, below its piece.</summary>
    private const string Look = "HoneyBee";

    /// <summary>
    /// What the level says of each bee, in the order of their cells, for <see cref="HoneyBee.Read"/>.
    /// </summary>
    private readonly List<string> honeyBeeRules = [];

    private int honeyBeesMade;

    /// <summary>Cells of jars whose number has run out. The bees come out with the next fall.</summary>
    private readonly List<Cell> brokenBeeJars = [];

    internal void Read(LevelDocument level)
    {
        if (level.ElementOrNull("HoneyBee") is not { } bees)
            return;
        foreach (var bee in bees.Elements("BeeCount"))
        {
            if (bee.Value.Split('_').Length < 3)
                throw new LevelException("HoneyBee/BeeCount", $"\"{bee.Value}\" needs three parts");
            honeyBeeRules.Add(bee.Value);
        }
    }

    /// <param name="colour">Of the jar, and of the honey jars that the bee makes. 0 keeps that of the sweet.</param>
    /// <param name="hits">Until the bee is free, if the level says nothing of this one.</param>
    public void Make(SceneObject piece, int colour, int hits)
    {
        if (colour != 0)
            ExchangeColour(piece, colour, isSpare: false);
        Dress(piece, "GamePlay/HoneyBee-" + Digits(piece.Colour()), Look, Vector3.Zero);
        var rules = honeyBeeRules.ElementAtOrDefault(honeyBeesMade);
        honeyBeesMade++;
        var hitsOfRules = piece.GetOrAdd<HoneyBee>().Read(rules ?? HoneyBee.UsualRules);
        ShowHits(piece, rules is null ? hits : hitsOfRules);
        piece.Name += ",HoneyBee";
        piece.SetKind(PieceKind.HoneyBee);
        if (honeyBeesMade == 1)
            LoadSoundSet("HoneyBeeSounds");
    }

    private static void ShowHits(SceneObject piece, int hits)
    {
        var label = AddPart(piece, "GamePlay/TextMeshProContainerHBee", Number, CountCorner with { Z = -0.001f });
        if (label == null)
            return;
        label.LocalScale = new Vector3(0.45f, 0.45f, 1);
        label.Require<TextView>().Text = Digits(hits);
    }

    private void Hit(Cell cell)
    {
        var jar = cell.Piece;
        if (jar == null)
            return;
        var left = jar.CountOf(Number) ?? 0;
        jar.DoShakePosition(0.5f, new Vector3(-0.2f, 0, 0), 50);
        jar.ShowPart(Number + "/letter back", true);
        StartClip(GetSound("HoneyBeeSounds", "bee_jar_count_decrease"));
        AddPoints(300);
        if (left > 1)
        {
            jar.SetCount(Number, left - 1);
            return;
        }

        brokenBeeJars.AddOnce(cell);
    }

    /// <summary>The bees of all broken jars come out at once.</summary>
    internal IEnumerator<Wait> Release()
    {
        if (brokenBeeJars.Count == 0)
            yield break;
        var sweets = Grid.GetPlainSweetCells();
        if (sweets.Count == 0)
        {
            // The bees stay, and wait for the next hit.
            brokenBeeJars.Clear();
            yield break;
        }

        var isReleased = false;
        foreach (var cell in brokenBeeJars)
        {
            if (!HoldsKind(cell, PieceKind.HoneyBee))
                continue;
            // The bees before this one may have taken the last sweets. Then it just goes.
            if (sweets.Count > 0)
                ReleaseBee(cell, sweets);
            ClearCell(cell, cell.Piece, shrinks: false);
            isReleased = true;
        }

        brokenBeeJars.Clear();
        if (!isReleased)
            yield break;
        yield return Wait.Seconds(2);
        // The jars that were made light the board again. Without any it is done here.
        LightUp();
    }

    /// <param name="sweets">Loses those that the bee flies to.</param>
    private void ReleaseBee(Cell cell, List<Cell> sweets)
    {
        var jar = cell.Piece!;
        StartClip(GetSound("HoneyBeeSounds", "bee_jar_break"));
        StartClip(GetSound("HoneyBeeSounds", "bee_free"), 0.1f);
        StartClip(GetSound("HoneyBeeSounds", "Bee_trail"), 0.7f);
        LeaveBurst(jar, Look + "/jar_break", 5);
        var bee = jar.Find(Look + "/bee");
        if (bee == null)
            return;
        TakeOutOfJar(bee, jar);
        bee.Position = cell.Tile.Position with { Z = -5 };

        ShuffleList(sweets);
        foreach (var (column, need) in jar.Require<HoneyBee>().Throws)
        {
            var target = sweets.Find(sweet => sweet.Column == column) ?? sweets.FirstOrDefault();
            if (target is not null)
                sweets.Remove(target);
            StartRoutine(ThrowHoney(bee, jar.Colour(), target, need));
        }
    }

    private void TakeOutOfJar(SceneObject bee, SceneObject jar)
    {
        // The jar's animation would go on holding the bee.
        if (jar.Require(Look).Get<StateAnimator>() is { } animator)
            animator.Enabled = false;
        bee.SetParent(Object);
        bee.SetLayer(AboveDarkness, withChildren: true);
        foreach (var picture in bee.GetAllBelow<Visual>(withInactive: true))
            picture.SortingOrder = 1;
    }

    /// <summary>
    /// One throw of a bee: a trail to the sweet that becomes a honey jar. All throws of a bee begin together.
    /// </summary>
    /// <param name="target">Null if there are fewer sweets than throws: then nothing comes of it.</param>
    /// <param name="need">How many sweets the new jar will take.</param>
    private IEnumerator<Wait> ThrowHoney(SceneObject bee, int colour, Cell? target, string need)
    {
        const float rise = 0.6f;
        yield return Wait.Seconds(0.25f);
        if (bee == null)
            yield break;
        var start = bee.Position with { Y = bee.Position.Y + rise, Z = -5 };
        if (LevelScreen.Instance != null)
            LevelScreen.Instance.Darken(0.7f, 0.3f);
        bee.Position = bee.Position with { Z = -5 };
        bee.DoScale(1.5f, rise);
        bee.DoMove(start, rise).OnComplete(() => Burst(bee));
        yield return Wait.Seconds(rise);
        var sweet = target?.Piece;
        var trail = sweet == null ? null : ParticleSpawner.ParticlePool.Spawn("bee_trail_star", position: start);
        if (trail != null)
            trail
                .GetOrAdd<HoneyBeeFlight>()
                .StartAnimation(start, sweet!.Position with { Z = -5 }, sweet, colour, need);
    }

    private void Burst(SceneObject bee)
    {
        if (bee == null)
            return;
        LeaveBurst(bee, "bee_blast", 1.5f);
        Destroy(bee);
    }

    /// <summary>Takes away the darkness that a throw has laid over the board.</summary>
    private static void LightUp()
    {
        var sheet = LevelScreen.Instance == null ? null : LevelScreen.Instance.DarkLayer;
        if (sheet != null && sheet.ActiveSelf)
            sheet.FadeOutAlpha(0.5f);
    }
}
