/*
 * Turns pieces into gift boxes and takes the hits on them. GenerateSurprisePowerCandy gives a
 * piece its colour, wrapping, number of hits and hidden power. HitGiftBox lowers that number, and
 * with the last hit puts the box into generateSurprisePower.
 */
using System.Globalization;
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Gift boxes: a special drawn by the level comes out of them.</summary>
public partial class GamePlay
{
    private static Thing GiftBoxRow => new(Sweet | NeverSpecial)
    {
        Hit = AtOnce((board, hit) => board.HitGiftBox(hit.Candy)),
    };

    public int surprisePowerCandyCounter, giftCounter;
    public TextView? surPowTxt, giftTxt;

    /// <summary>On the board.</summary>
    public List<SceneObject> surprisePowerCandyContainer = [];

    public List<SceneObject> generateSurprisePower = [];
    public List<int> giftPowersList = [], GiftOnBoardPowersList = [], giftCountList = [];
    public List<float> giftPowersProb = [];

    public void GenerateSurprisePowerCandy(SceneObject Candy, int candyNo, bool fromTop, string counter)
    {
        // Comes first, because the pictures and the id below follow the colour the piece has
        // afterwards, not candyNo.
        Recolour(Candy, candyNo);
        var colour = Digits(Candy.Colour());
        // Boxes from the top have one id per colour: colour 1 gives FromTopId.GiftBoxes itself,
        // colour 3 that plus 2.
        var count = StartCount(fromTop ? FromTopId.GiftBoxes + Candy.Colour() - 1 : null, counter, giftCountList, "1");
        Dress(Candy, "GamePlay/giftPacking" + colour, "giftPacking", Vector3.Zero);
        var burst = AddPart(Candy, "GamePlay/gift_object_" + colour, "giftBreak", new Vector3(0, 0, -0.1f));
        if (burst != null) burst.SetActive(false);
        ShowNumber(Candy, count, new Vector3(0, -0.1f, -0.05f));
        var power = HiddenPower(GiftOnBoardPowersList, giftPowersList, giftPowersProb, 4);
        // The part named by Need keeps the first number of hits, and its tag carries the power as
        // text.
        Remember(Candy, Need, count).Object.Tag = power.ToString(CultureInfo.InvariantCulture);
        Candy.SetKind(ObjectKind.GiftBox);
        surprisePowerCandyContainer.Add(Candy);
        setCandyScale(Candy);
        Candy.LocalAngles = Vector3.Zero;
        LoadSoundPrefeb("GiftBoxSounds");
    }

    /// <summary>Each counts for the gift order and for that of surprise powers, which nothing else raises.</summary>
    private IEnumerator<Wait> OpenGiftBoxes()
    {
        yield break;
    }

    /// <summary>A gift box opens with the last of its hits.</summary>
    private void HitGiftBox(SceneObject gift)
    {
        if (gift.CountOf("main") is { } count)
        {
            // With 2 left, the box keeps 1 and stays shut; with 1 left, the number goes and the
            // box is queued.
            gift.SetCount("main", count - 1);
            if (count > 1) return;
            Destroy(gift.Find("main"));
        }

        generateSurprisePower.AddOnce(gift);
    }
}
