using System.Globalization;
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Honey bees are freed from their jar and make honey jars.</summary>
public partial class GamePlay
{
    private static Thing HoneyBeeRow => new(NoAnchor | TakenByBlasts | ClearedByTwoBombs | Post | HitWithoutStick
        | RocketObstacle)
    {
        Hit = AtOnce((board, hit) => board.case58(hit.Cell, false)),
        HitBeside = AtOnce((board, hit) => board.case58(hit.Cell, true)),
    };

    public List<BlockManager> readyForHoneyBee = [];

    /// <summary>Of each jar in <see cref="readyForHoneyBee"/>: colour, throws, count and columns.</summary>
    public List<int> _HcandyNo = [], _TotalHCCount = [];

    public List<string> _OnHoneyCombCount = [], _HoneyCombColumns = [], HoneyBeeInfo = [], OnHComb_Count = [],
        HComb_Columns = [];

    /// <summary>Honey bees made so far.</summary>
    public int HBeeCount;

    public List<int> HoneyBee_Count = [], BeeHComb_Count = [];

    /// <param name="count">Hits until the bee is free, where the level's list has no entry for it.</param>
    public void GenerateHoneyBee(SceneObject Candy, int candyNo, int count)
    {
        if (candyNo != 0) changeCandyColor(Candy, candyNo, false);
        var number = HBeeCount++;
        Dress(Candy, "GamePlay/HoneyBee-" + Digits(Candy.Colour()), "HoneyBee", Vector3.Zero);
        var hits = number < HoneyBee_Count.Count ? HoneyBee_Count[number] is var own and not 0 ? own : 5 : count;
        var label = AddPart(Candy, "GamePlay/TextMeshProContainerHBee", Number, new Vector3(0.1f, -0.25f, -0.001f));
        if (label != null)
        {
            label.LocalScale = new Vector3(0.45f, 0.45f, 1);
            label.Require<TextView>().Text = hits.ToString(CultureInfo.InvariantCulture);
        }

        Remember(Candy, "HCThrowCount", number < BeeHComb_Count.Count && BeeHComb_Count[number] != 0 ? BeeHComb_Count[number] : 3);
        Remember(Candy, "HC-Count", number < OnHComb_Count.Count && OnHComb_Count[number] != "0" ? OnHComb_Count[number] : UsualCount);
        Remember(Candy, "HC-Columns", number < HComb_Columns.Count ? HComb_Columns[number] : "-1");
        Candy.Name += ",HoneyBee";
        Candy.SetKind(ObjectKind.HoneyBee);
        if (HBeeCount == 1) LoadSoundPrefeb("HoneyBeeSounds");
    }

    public void case58(BlockManager b, bool fromAdjecentMatch) => ClearUnhandled(b);

    private IEnumerator<Wait> ReleaseHoneyBees()
    {
        yield break;
    }
}
