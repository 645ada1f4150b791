using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A sign on the map tells at which level the next gift box waits. A tap shows what it holds.</summary>
public partial class MapController
{
    /// <summary>The sign.</summary>
    public SceneObject? GiftEventContainer;

    public ImageView? NextGiftImage;

    public string WoodPicture = "",
        SilverPicture = "",
        GoldPicture = "";

    /// <summary>The next box to be won; null if there is none, or the player has not been told of the boxes.</summary>
    private static LevelGiftBox? NextGift
    {
        get
        {
            if (Gifts.ShouldShowStartScreen || LevelGiftEventClock.Instance.RemainingTime <= 0)
                return null;
            var won = Gifts.WonBox;
            return Gifts.GiftBoxes.FirstOrDefault(box => box != won);
        }
    }

    /// <summary>Brings the sign up to date, or hides it.</summary>
    public void ShowNextGift()
    {
        if (ShowsTournament)
            return;
        var next = NextGift;
        Show(GiftEventContainer, next is not null);
        if (next is null || GiftEventContainer == null)
            return;
        if (NextGiftImage != null)
            NextGiftImage.Sprite = next.GiftType switch
            {
                GiftBoxType.Wood => WoodPicture,
                GiftBoxType.Silver => SilverPicture,
                _ => GoldPicture,
            };
        GiftEventContainer
            .Require("img-bg/txt-unlockAt")
            .Require<TextView>()
            .SetFormattedTextById(
                "txtUnlockAt",
                new TextPlaceholder("###", next.StandsOnLevel.ToString(CultureInfo.InvariantCulture))
            );
    }

    public void OnNextGiftPressed(Button button) => this.Tap(button, nameof(OpenNextGift));

    public void OpenNextGift()
    {
        if (NextGift is { } next)
            LevelGiftEventScreen.Open(next.Level);
    }
}
