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

    public void GenerateSurprisePowerCandy(SceneObject Candy, int candyNo, bool fromTop, string counter) => NotMadeYet();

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
            gift.SetCount("main", count - 1);
            if (count > 1) return;
            Destroy(gift.Find("main"));
        }

        generateSurprisePower.AddOnce(gift);
    }
}
