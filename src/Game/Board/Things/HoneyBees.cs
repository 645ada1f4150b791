using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Honey bees are freed from their jar and make honey jars.</summary>
public sealed class HoneyBees : ThingOnBoard
{
    internal static ThingRules Row => new(TakenByBlasts | ClearedByTwoBombs | Post | HitWithoutStick
        | RocketObstacle | KeepsWebsOff | KeepsFrogsOff)
    {
        Hit = AtOnce((board, hit) => board.HoneyBees.Hit(hit.Cell, false)),
        HitBeside = AtOnce((board, hit) => board.HoneyBees.Hit(hit.Cell, true)),
        Forms = [new(LevelId.HoneyBees, "HoneyBee-{c}", at => at.Board.HoneyBees.Make(at.Piece, at.Colour, at.Count ?? DefaultHits)) { HasColours = true }],
    };

    /// <summary>What a jar remembers of its bee: how many honey jars it makes, what they ask for, and where they come.</summary>
    private const string Throws = "HCThrowCount", JarCount = "HC-Count", JarColumns = "HC-Columns";

    private const int DefaultThrows = 3, DefaultHits = 5;

    /// <summary>What the level says of each bee, in the order of their cells.</summary>
    private readonly List<int> honeyBeeHits = [], honeyBeeThrows = [];
    private readonly List<string> honeyBeeJarCounts = [], honeyBeeJarColumns = [];

    /// <summary>Honey bees made so far.</summary>
    private int honeyBeesMade;

    /// <summary>Jars that are broken, and of each of them its colour, throws, count and columns.</summary>
    private readonly List<Cell> brokenBeeJars = [];

    private readonly List<int> brokenBeeJarColours = [], brokenBeeJarThrows = [];
    private readonly List<string> brokenBeeJarCounts = [], brokenBeeJarColumns = [];

    /// <summary>Each bee is written "count_throws_countOfComb_columns", the last one only where it matters.</summary>
    internal void Read(LevelDocument level)
    {
        if (level.ElementOrNull("HoneyBee") is not { } bees) return;
        foreach (var bee in bees.Elements("BeeCount"))
        {
            var parts = bee.Value.Split('_');
            if (parts.Length < 3) throw new LevelException("HoneyBee/BeeCount", $"\"{bee.Value}\" needs three parts");
            honeyBeeHits.Add(parts[0].ToIntOrDefault(0));
            honeyBeeThrows.Add(parts[1].ToIntOrDefault(0));
            honeyBeeJarCounts.Add(parts[2]);
            if (parts.Length > 3) honeyBeeJarColumns.Add(parts[3]);
        }
    }

    /// <param name="count">Hits until the bee is free, where the level's list has no entry for it.</param>
    public void Make(SceneObject piece, int colour, int count)
    {
        if (colour != 0) ExchangeColour(piece, colour, false);
        var number = honeyBeesMade++;
        Dress(piece, "GamePlay/HoneyBee-" + Digits(piece.Colour()), "HoneyBee", Vector3.Zero);
        var hits = number < honeyBeeHits.Count ? honeyBeeHits[number] is var own and not 0 ? own : DefaultHits : count;
        var label = AddPart(piece, "GamePlay/TextMeshProContainerHBee", Number, CountCorner with { Z = -0.001f });
        if (label != null)
        {
            label.LocalScale = new Vector3(0.45f, 0.45f, 1);
            label.Require<TextView>().Text = Digits(hits);
        }

        Remember(piece, Throws, number < honeyBeeThrows.Count && honeyBeeThrows[number] != 0 ? honeyBeeThrows[number] : DefaultThrows);
        Remember(piece, JarCount, number < honeyBeeJarCounts.Count && honeyBeeJarCounts[number] != "0" ? honeyBeeJarCounts[number] : DefaultCount);
        Remember(piece, JarColumns, number < honeyBeeJarColumns.Count ? honeyBeeJarColumns[number] : FromTop.AnyColumn);
        piece.Name += ",HoneyBee";
        piece.SetKind(PieceKind.HoneyBee);
        if (honeyBeesMade == 1) LoadSoundSet("HoneyBeeSounds");
    }

    private void Hit(Cell cell, bool fromMatch)
    {
        var jar = cell.Piece;
        if (jar == null) return;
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

        if (!brokenBeeJars.AddOnce(cell)) return;
        brokenBeeJarColours.Add(jar.Colour());
        brokenBeeJarThrows.Add(jar.CountOf(Throws) is >= 1 and var throws ? throws : DefaultThrows);
        brokenBeeJarCounts.Add(TextIn(jar, JarCount, DefaultCount));
        brokenBeeJarColumns.Add(TextIn(jar, JarColumns, FromTop.AnyColumn));
    }

    private static string TextIn(SceneObject piece, string child, string usual) =>
        piece.TextOf(child) is { Text.Length: > 0 } text ? text.Text : usual;

    internal IEnumerator<Wait> Release()
    {
        if (brokenBeeJars.Count == 0) yield break;
        var sweets = Grid.GetPlainSweetCells();
        var isReleased = false;
        for (var i = 0; i < brokenBeeJars.Count; i++)
        {
            var cell = brokenBeeJars[i];
            // Without a sweet to fly to, the bee stays and waits for the next hit.
            if (!HoldsKind(cell, PieceKind.HoneyBee) || (sweets.Count == 0 && !isReleased)) continue;
            if (sweets.Count > 0) ReleaseBee(cell, i, sweets);
            ClearCell(cell, cell.Piece, shrinks: false);
            isReleased = true;
        }

        brokenBeeJars.Clear();
        brokenBeeJarColours.Clear();
        brokenBeeJarThrows.Clear();
        brokenBeeJarCounts.Clear();
        brokenBeeJarColumns.Clear();
        if (!isReleased) yield break;
        yield return Wait.Seconds(2);
        // The jars that were made light the board again. Without any it is done here.
        LightUp();
    }

    /// <param name="ready">Its place among the jars that are ready.</param>
    /// <param name="sweets">Loses those that the bee flies to.</param>
    private void ReleaseBee(Cell cell, int ready, List<Cell> sweets)
    {
        var jar = cell.Piece!;
        StartClip(GetSound("HoneyBeeSounds", "bee_jar_break"));
        StartClip(GetSound("HoneyBeeSounds", "bee_free"), 0.1f);
        StartClip(GetSound("HoneyBeeSounds", "Bee_trail"), 0.7f);
        LeaveBurst(jar, "HoneyBee/jar_break", 5);
        var bee = jar.Find("HoneyBee/bee");
        if (bee == null) return;
        // Else it would go on holding the bee in its jar.
        if (jar.Require("HoneyBee").Get<StateAnimator>() is { } animator) animator.Enabled = false;
        bee.Tag = Digits(brokenBeeJarColours[ready]);
        bee.SetParent(Object);
        bee.SetLayer(AboveDarkness, withChildren: true);
        bee.Position = cell.Tile.Position with { Z = -5 };
        foreach (var picture in bee.GetAllBelow<Visual>(true)) picture.SortingOrder = 1;

        ShuffleList(sweets);
        var (counts, columns) = (brokenBeeJarCounts[ready].Split('/', ','), brokenBeeJarColumns[ready].Split('/', ','));
        for (var i = 0; i < brokenBeeJarThrows[ready]; i++)
        {
            var column = i < columns.Length ? columns[i].ToIntOrDefault(-1) : -1;
            var target = sweets.Find(sweet => sweet.Column == column) ?? (sweets.Count > 0 ? sweets[0] : null);
            if (target is not null) sweets.Remove(target);
            var count = i < counts.Length && counts[i].ToIntOrDefault(0) > 0 ? counts[i] : DefaultCount;
            StartRoutine(ThrowHoney(bee, target, count));
        }
    }

    /// <summary>One throw of a bee: a trail to the sweet that becomes a honey jar. All throws of a jar share the bee.</summary>
    /// <param name="need">What the new jar will ask for.</param>
    private IEnumerator<Wait> ThrowHoney(SceneObject bee, Cell? goalCell, string need)
    {
        const float rise = 0.6f;
        yield return Wait.Seconds(0.25f);
        if (bee == null) yield break;
        var colour = bee.TagNumber();
        var start = bee.Position with { Y = bee.Position.Y + rise, Z = -5 };
        if (LevelScreen.Instance != null) LevelScreen.Instance.Darken(0.7f, 0.3f);
        bee.Position = bee.Position with { Z = -5 };
        bee.DoScale(1.5f, rise);
        bee.DoMove(start, rise).OnComplete(() => Burst(bee));
        yield return Wait.Seconds(rise);
        var target = goalCell?.Piece;
        var trail = target == null ? null : ParticleSpawner.ParticlePool.Spawn("bee_trail_star", position: start);
        if (trail != null) trail.GetOrAdd<HoneyBeeFlight>().StartAnimation(start, target!.Position with { Z = -5 }, target, colour, need);
    }

    private void Burst(SceneObject bee)
    {
        if (bee == null) return;
        LeaveBurst(bee, "bee_blast", 1.5f);
        Destroy(bee);
    }

    private static void LightUp()
    {
        var sheet = LevelScreen.Instance == null ? null : LevelScreen.Instance.DarkLayer;
        if (sheet != null && sheet.ActiveSelf) sheet.FadeOutAlpha(0.5f, 0, destroys: false);
    }
}
