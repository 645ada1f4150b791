using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Gift boxes: a special drawn by the level comes out of them.</summary>
public sealed class GiftBoxes : ThingOnBoard
{
    internal static Thing Row => new(Sweet | NeverSpecial | KeepsFrogsOff | KeepsStonesOff)
    {
        Hit = AtOnce((board, hit) => board.GiftBoxes.Hit(hit.Candy)),
        Forms =
        [
            new(LevelId.GiftBoxes, "giftPacking{c}", at => at.Board.GiftBoxes.GenerateSurprisePowerCandy(at.Candy, at.Colour, at.IsFromTop, CountFromLevel))
            {
                HasColours = true,
                CellColour = CellColour.Later,
                Counts = new("GiftCounter", board => ref board.GiftBoxes.giftCountList),
                FromTop = [FromTopKind.One(FromTopId.GiftBoxes) with { Pieces = FromTopKind.Counter.Second }],
            },
        ],
        Orders =
        [
            new(OrderId.SurprisePower, "objSurprisePower", board => ref board.GiftBoxes.surprisePowerCandyCounter, board => ref board.GiftBoxes.surPowTxt)
            {
                RocketsSeek = ObjectKind.GiftBox,
            },
            new(OrderId.Gift, "objGift", board => ref board.GiftBoxes.giftCounter, board => ref board.GiftBoxes.giftTxt)
            {
                Asks = LevelId.GiftBoxes,
                RocketsSeek = ObjectKind.GiftBox,
            },
        ],
    };

    /// <summary>Levels write the rocket square as this in a gift, older ones in another way.</summary>
    private const int Square = 12, OldSquare = PowerType.Special;

    /// <summary>What the level says of those on the board: what is in them, and how many hits they take.</summary>
    private List<int> GiftOnBoardPowersList = [], giftCountList = [];

    /// <summary>What is in all others, and how often.</summary>
    private List<int> giftPowersList = [];

    private List<float> giftPowersProb = [];

    /// <summary>On the board, and those of them that open with the next fall.</summary>
    public readonly List<SceneObject> surprisePowerCandyContainer = [], generateSurprisePower = [];

    /// <summary>Levels order them under two names.</summary>
    public int giftCounter;

    private int surprisePowerCandyCounter;
    private TextView? surPowTxt, giftTxt;

    internal void Read(LevelDocument level)
    {
        GiftOnBoardPowersList = level.Powers("onBoardPowersGift", giftCountList.Count);
        level.ReadChances("giftPowerList", ref giftPowersList, ref giftPowersProb, "giftPowerProb");
        giftPowersList = giftPowersList.ConvertAll(power => power == OldSquare ? Square : power);
    }

    public void GenerateSurprisePowerCandy(SceneObject Candy, int candyNo, bool fromTop, string counter)
    {
        Recolour(Candy, candyNo);
        var colour = Digits(Candy.Colour());
        var count = StartCount(fromTop ? FromTopId.GiftBoxes + Candy.Colour() - 1 : null, counter, giftCountList, "1");
        Dress(Candy, "GamePlay/giftPacking" + colour, "giftPacking", Vector3.Zero);
        var burst = AddPart(Candy, "GamePlay/gift_object_" + colour, "giftBreak", new Vector3(0, 0, -0.1f));
        if (burst != null) burst.SetActive(false);
        Goals.ShowRemaining(Candy, count, -0.05f);
        var power = HiddenPower(GiftOnBoardPowersList, giftPowersList, giftPowersProb, 4);
        Remember(Candy, Need, count).Object.Tag = Digits(power);
        Candy.SetKind(ObjectKind.GiftBox);
        surprisePowerCandyContainer.Add(Candy);
        setCandyScale(Candy);
        Candy.LocalAngles = Vector3.Zero;
        LoadSoundPrefeb("GiftBoxSounds");
    }

    /// <summary>A gift box opens with the last of its hits.</summary>
    private void Hit(SceneObject gift)
    {
        if (gift.CountOf(Number) is { } count)
        {
            gift.SetCount(Number, count - 1);
            if (count > 1)
            {
                TickOff(gift.Find("giftPacking"));
                return;
            }

            Destroy(gift.Find(Number));
        }

        generateSurprisePower.AddOnce(gift);
    }

    internal void FindReady() => NoteReady(surprisePowerCandyContainer, generateSurprisePower, gift => gift.Find(Number) == null);

    internal IEnumerator<Wait> Open()
    {
        foreach (var gift in generateSurprisePower.ToList())
        {
            surprisePowerCandyContainer.Remove(gift);
            if (gift == null || returnBlockForCandy(gift) is null) continue;
            gift.DoScale(1.25f, 0.15f).SetEase(Ease.InSine).OnComplete(() => gift.DoScale(1, 0.15f).SetEase(Ease.OutSine));
            yield return Wait.Seconds(0.15f);
            if (gift == null || returnBlockForCandy(gift) is not { } cell) continue;
            giftCounter++;
            surprisePowerCandyCounter++;

            var held = gift.Find(Need);
            var power = held == null ? 0 : held.TagNumber();
            AddPoints(ScoreOf(gift.CountOf(Need) ?? 0), cell);
            gift.RemovePart("giftPacking");
            gift.RemovePart(Need);
            Tear(gift);
            yield return StartRoutine(Unpack(cell, power == Square ? PowerType.RocketSquare : power));
        }

        generateSurprisePower.Clear();
    }

    /// <summary>One that took many hits is worth far more.</summary>
    private static int ScoreOf(int hits) => (int)Math.Min((hits + (long)getFactorial(hits)) * 1000, int.MaxValue);

    /// <summary>Ends at the highest score there can be.</summary>
    private static int getFactorial(int number)
    {
        long product = 1;
        for (var factor = 2; factor <= number && product < int.MaxValue; factor++) product *= factor;
        return (int)Math.Min(product, int.MaxValue);
    }

    private void Tear(SceneObject gift)
    {
        var paper = gift.Find("giftBreak");
        if (paper != null)
        {
            paper.SetParent(Object);
            paper.SetActive(true);
        }

        StartClip(getSound("GiftBoxSounds", "Gift_box_break"));
        Tween.Stop(gift);
        gift.LocalScale = Vector3.One;
    }
}
