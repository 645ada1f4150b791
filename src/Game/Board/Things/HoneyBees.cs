using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Honey bees are freed from their jar and make honey jars.</summary>
public sealed class HoneyBees : ThingOnBoard
{
    internal static Thing Row => new(TakenByBlasts | ClearedByTwoBombs | Post | HitWithoutStick
        | RocketObstacle | KeepsWebsOff | KeepsFrogsOff)
    {
        Hit = AtOnce((board, hit) => board.HoneyBees.case58(hit.Cell, false)),
        HitBeside = AtOnce((board, hit) => board.HoneyBees.case58(hit.Cell, true)),
        Forms = [new(LevelId.HoneyBees, "HoneyBee-{c}", at => at.Board.HoneyBees.GenerateHoneyBee(at.Candy, at.Colour, at.Count ?? DefaultHits)) { HasColours = true }],
    };

    /// <summary>What a jar remembers of its bee: how many honey jars it makes, what they ask for, and where they come.</summary>
    private const string Throws = "HCThrowCount", CombCount = "HC-Count", CombColumns = "HC-Columns";

    private const int DefaultThrows = 3, DefaultHits = 5;

    /// <summary>What the level says of each bee, in the order of their cells: all of it, and its parts.</summary>
    private readonly List<string> HoneyBeeInfo = [];

    private readonly List<int> HoneyBee_Count = [], BeeHComb_Count = [];
    private readonly List<string> OnHComb_Count = [], HComb_Columns = [];

    /// <summary>Honey bees made so far.</summary>
    private int HBeeCount;

    /// <summary>Jars that are broken, and of each of them its colour, throws, count and columns.</summary>
    private readonly List<BlockManager> readyForHoneyBee = [];

    private readonly List<int> _HcandyNo = [], _TotalHCCount = [];
    private readonly List<string> _OnHoneyCombCount = [], _HoneyCombColumns = [];

    /// <summary>Each bee is written "count_throws_countOfComb_columns", the last one only where it matters.</summary>
    internal void Read(LevelDocument level)
    {
        if (level.ElementOrNull("HoneyBee") is not { } bees) return;
        foreach (var bee in bees.Elements("BeeCount"))
        {
            var parts = bee.Value.Split('_');
            if (parts.Length < 3) throw new LevelException("HoneyBee/BeeCount", $"\"{bee.Value}\" needs three parts");
            HoneyBeeInfo.Add(bee.Value);
            HoneyBee_Count.Add(parts[0].TryParseInt(0));
            BeeHComb_Count.Add(parts[1].TryParseInt(0));
            OnHComb_Count.Add(parts[2]);
            if (parts.Length > 3) HComb_Columns.Add(parts[3]);
        }
    }

    /// <param name="count">Hits until the bee is free, where the level's list has no entry for it.</param>
    public void GenerateHoneyBee(SceneObject Candy, int candyNo, int count)
    {
        if (candyNo != 0) changeCandyColor(Candy, candyNo, false);
        var number = HBeeCount++;
        Dress(Candy, "GamePlay/HoneyBee-" + Digits(Candy.Colour()), "HoneyBee", Vector3.Zero);
        var hits = number < HoneyBee_Count.Count ? HoneyBee_Count[number] is var own and not 0 ? own : DefaultHits : count;
        var label = AddPart(Candy, "GamePlay/TextMeshProContainerHBee", Number, CountCorner with { Z = -0.001f });
        if (label != null)
        {
            label.LocalScale = new Vector3(0.45f, 0.45f, 1);
            label.Require<TextView>().Text = Digits(hits);
        }

        Remember(Candy, Throws, number < BeeHComb_Count.Count && BeeHComb_Count[number] != 0 ? BeeHComb_Count[number] : DefaultThrows);
        Remember(Candy, CombCount, number < OnHComb_Count.Count && OnHComb_Count[number] != "0" ? OnHComb_Count[number] : DefaultCount);
        Remember(Candy, CombColumns, number < HComb_Columns.Count ? HComb_Columns[number] : FromTop.AnyColumn);
        Candy.Name += ",HoneyBee";
        Candy.SetKind(ObjectKind.HoneyBee);
        if (HBeeCount == 1) LoadSoundPrefeb("HoneyBeeSounds");
    }

    private void case58(BlockManager b, bool fromAdjecentMatch)
    {
        var jar = b._Candy;
        if (jar == null) return;
        var left = jar.CountOf(Number) ?? 0;
        jar.DoShakePosition(0.5f, new Vector3(-0.2f, 0, 0), 50);
        jar.ShowPart(Number + "/letter back", true);
        StartClip(getSound("HoneyBeeSounds", "bee_jar_count_decrease"));
        AddPoints(300, b);
        if (left > 1)
        {
            jar.SetCount(Number, left - 1);
            return;
        }

        if (!readyForHoneyBee.AddOnce(b)) return;
        _HcandyNo.Add(jar.Colour());
        _TotalHCCount.Add(jar.CountOf(Throws) is >= 1 and var throws ? throws : DefaultThrows);
        _OnHoneyCombCount.Add(TextIn(jar, CombCount, DefaultCount));
        _HoneyCombColumns.Add(TextIn(jar, CombColumns, FromTop.AnyColumn));
    }

    private static string TextIn(SceneObject candy, string child, string usual) =>
        candy.TextOf(child) is { Text.Length: > 0 } text ? text.Text : usual;

    internal IEnumerator<Wait> Release()
    {
        if (readyForHoneyBee.Count == 0) yield break;
        var sweets = Grid.GetNormalCandyBlock();
        var isReleased = false;
        for (var i = 0; i < readyForHoneyBee.Count; i++)
        {
            var cell = readyForHoneyBee[i];
            // Without a sweet to fly to, the bee stays and waits for the next hit.
            if (!HoldsKind(cell, ObjectKind.HoneyBee) || (sweets.Count == 0 && !isReleased)) continue;
            if (sweets.Count > 0) ReleaseBee(cell, i, sweets);
            ClearCell(cell, cell._Candy, shrinks: false);
            isReleased = true;
        }

        readyForHoneyBee.Clear();
        _HcandyNo.Clear();
        _TotalHCCount.Clear();
        _OnHoneyCombCount.Clear();
        _HoneyCombColumns.Clear();
        if (!isReleased) yield break;
        yield return Wait.Seconds(2);
        // The jars that were made light the board again. Without any it is done here.
        LightUp();
    }

    /// <param name="ready">Its place among the jars that are ready.</param>
    /// <param name="sweets">Loses those that the bee flies to.</param>
    private void ReleaseBee(BlockManager cell, int ready, List<BlockManager> sweets)
    {
        var jar = cell._Candy!;
        StartClip(getSound("HoneyBeeSounds", "bee_jar_break"));
        StartClip(getSound("HoneyBeeSounds", "bee_free"), 0.1f);
        StartClip(getSound("HoneyBeeSounds", "Bee_trail"), 0.7f);
        LeaveBurst(jar, "HoneyBee/jar_break", 5);
        var bee = jar.Find("HoneyBee/bee");
        if (bee == null) return;
        // Else it would go on holding the bee in its jar.
        if (jar.Require("HoneyBee").Get<StateAnimator>() is { } animator) animator.Enabled = false;
        bee.Tag = Digits(_HcandyNo[ready]);
        bee.SetParent(Object);
        bee.SetLayer(AboveDarkness, withChildren: true);
        bee.Position = cell._Block.Position with { Z = -5 };
        foreach (var picture in bee.GetAllBelow<Visual>(true)) picture.SortingOrder = 1;

        ShuffleGenericList(sweets);
        var (counts, columns) = (_OnHoneyCombCount[ready].Split('/', ','), _HoneyCombColumns[ready].Split('/', ','));
        for (var i = 0; i < _TotalHCCount[ready]; i++)
        {
            var column = i < columns.Length ? columns[i].TryParseInt(-1) : -1;
            var target = sweets.Find(sweet => sweet._ColumnID == column) ?? (sweets.Count > 0 ? sweets[0] : null);
            if (target is not null) sweets.Remove(target);
            var count = i < counts.Length && counts[i].TryParseInt(0) > 0 ? counts[i] : DefaultCount;
            StartRoutine(BeeAnim(bee, target, ready, count));
        }
    }

    /// <summary>One throw of a bee: a trail to the sweet that becomes a honey jar. All throws of a jar share the bee.</summary>
    /// <param name="count">Not used.</param>
    /// <param name="hcNo">What the new jar will ask for.</param>
    private IEnumerator<Wait> BeeAnim(SceneObject Bee, BlockManager? FinalBlk, int count, string hcNo)
    {
        const float rise = 0.6f;
        yield return Wait.Seconds(0.25f);
        if (Bee == null) yield break;
        var colour = Bee.TagNumber();
        var start = Bee.Position with { Y = Bee.Position.Y + rise, Z = -5 };
        if (GamePlayUI.instance != null) GamePlayUI.instance.Darken(0.7f, 0.3f);
        Bee.Position = Bee.Position with { Z = -5 };
        Bee.DoScale(1.5f, rise);
        Bee.DoMove(start, rise).OnComplete(() => Burst(Bee));
        yield return Wait.Seconds(rise);
        var target = FinalBlk?._Candy;
        var trail = target == null ? null : ParticleSpawner.ParticlePool.Spawn("bee_trail_star", position: start);
        if (trail != null) trail.GetOrAdd<SlerpTest_GP_Rainbow>().startAnimation(start, target!.Position with { Z = -5 }, target, colour, hcNo);
    }

    private void Burst(SceneObject bee)
    {
        if (bee == null) return;
        LeaveBurst(bee, "bee_blast", 1.5f);
        Destroy(bee);
    }

    private static void LightUp()
    {
        var sheet = GamePlayUI.instance == null ? null : GamePlayUI.instance.BlackBG;
        if (sheet != null && sheet.ActiveSelf) sheet.FadeOutAlpha(0.5f, 0, DestroyBlackBg: false);
    }
}
