/*
 * Turns pieces on the board into ice-cream cups or machines, and rewards the cups that are hit.
 * Both Generate methods dress a piece and set its kind, and machines are also kept in a list. A
 * hit on a cup comes through the Hit rule of its row to CollectIceCream, which counts it and,
 * until the game is complete, has points added and a copy of the ice cream sent to the goal icon.
 */
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Ice-cream machines and the cups that they fill.</summary>
public partial class GamePlay
{
    private static Thing IceCreamCupRow => new(InRuns | Post | HoldsIceBags | HoldsCandyBags)
    {
        Hit = Clears((board, hit) => board.CollectIceCream(hit)),
    };

    private static Thing IceCreamFillerRow => new(Post | Heavy | HoldsIceBags | HoldsCandyBags);

    /// <summary>Whose turn it is among the ice-cream machines, and among their warning lights.</summary>
    public int previousFillerNo, FillerObjectCount;

    public bool StaticIceFillerGenerated;
    public int icecreamCounter;
    public TextView? icecreamTxt;
    public List<SceneObject> iceCreamFillerContainer = [];
    public List<int> IceCreamList = [], IceCreamFillerIntervalList = [], IceCreamFillerColumnList = [];
    public List<float> IceCreamProb = [];

    public void GenerateIceCream(SceneObject Candy, int candyNo)
    {
        Recolour(Candy, candyNo);
        Candy.SetKind(ObjectKind.IceCreamCup);
        var cup = Dress(Candy, "GamePlay/icecream", "icecream", new Vector3(0, 0.06f, -0.02f));
        Candy.LocalScale = Vector3.One;
        // Without the cup figure, the piece still has its colour and kind; only the decoration
        // below is left out.
        if (cup == null) return;
        var ice = cup.Require("icecream");
        SetPicture(ice, Candy.PlainName() + "_Cherry");
        ice.LocalPosition = new Vector3(0, -0.05f, -0.01f);
        cup.Require("plate").DoScale(1, 0.35f).SetEase(Ease.OutSine);
        AddPart(cup, "GamePlay/yogurt_idle", "yogurt_idle", new Vector3(0.03f, -0.05f, -0.05f));
    }

    public void GenerateIceCreamFillerCandy(SceneObject Candy)
    {
        Dress(Candy, "GamePlay/yogurt_machine", "IceCreamFillerMachine", new Vector3(0, 0, -1));
        // Machines use up the level's intervals in the order in which they are made; when none is
        // left, the interval is 5.
        Remember(Candy, "interval", TakeFirst(IceCreamFillerIntervalList) ?? 5);
        Candy.Name += ",IceFiller";
        Candy.SetKind(ObjectKind.IceCreamFiller);
        iceCreamFillerContainer.Add(Candy);
    }

    private IEnumerator<Wait> FillIceCreams()
    {
        yield break;
    }

    private void CollectIceCream(ObjectHit hit)
    {
        // Once the game is complete, a cup brings no points and no flight, but still counts.
        if (!gameComplete) CollectIceCreamFiller(hit.Cell);
        icecreamCounter++;
    }

    /// <summary>The ice cream of a full cup.</summary>
    public void CollectIceCreamFiller(BlockManager block)
    {
        var icon = IconOf(OrderId.IceCream);
        // The cup must still be in its cell here, as its colour is read below. Without a goal icon
        // there are no points either.
        if (icon == null || block._Candy == null) return;
        AddScore(5000, Vector3.Zero, "-1", 0);
        var colour = block._Candy.Colour();
        var copy = Templates.Load("Prefabs/GamePlay/CollectIceCreamFiller")?.Spawn(Object);
        if (copy == null) return;
        // Only X and Y come from the tile; the copy keeps the depth of its template.
        copy.Position = block._Block.Position with { Z = copy.Position.Z };
        SetPicture(copy, BoardObject.CandyName(colour) + "_Cherry");
        StartClip(GamePlaySounds.instance.YogurtMachineIceCreamMoving, 0.5f);
        SendToRow(copy, icon, WayToRow(copy, icon, 0.25f), 1, Ease.Linear, nameof(destroyCollectParachute));
        GrowInFlight(copy, 0.7f);
    }

    public void afterIceCreamFillerMove(SceneObject g)
    {
        StartClip(GamePlaySounds.instance.YogurtMachineIceCreamEndMoving);
        // Stopped first, so that no tween goes on moving a destroyed object.
        Tween.Stop(g);
        Destroy(g);
    }
}
