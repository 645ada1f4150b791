using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A sign on the map tells at which level the next gift box waits. A tap shows what it holds.</summary>
public sealed class NextGiftSign : Component
{
    public SceneObject? Sign;
    public ImageView? BoxImage;

    public string WoodPicture = "",
        SilverPicture = "",
        GoldPicture = "";

    /// <summary>
    /// The next box to be won; null if there is none, its time is over, or the player has not been told of the boxes.
    /// </summary>
    private static LevelGiftBox? NextBox
    {
        get
        {
            var gifts = LevelGiftEventController.Instance;
            if (gifts.ShouldShowStartScreen || LevelGiftEventClock.Instance.RemainingTime <= 0)
                return null;
            // The boxes are in the order of their levels, and those that have been opened are gone.
            var won = gifts.WonBox;
            return gifts.GiftBoxes.FirstOrDefault(box => box != won);
        }
    }

    /// <summary>Brings the sign up to date, or hides it if no box waits. The map of a tournament has none.</summary>
    public void Refresh()
    {
        if (Sign == null || MapController.Instance!.ShowsTournament)
            return;
        var next = NextBox;
        Sign.SetActive(next is not null);
        if (next is not null)
            Show(next, Sign);
    }

    private void Show(LevelGiftBox box, SceneObject sign)
    {
        if (BoxImage != null)
            BoxImage.Sprite = box.GiftType switch
            {
                GiftBoxType.Wood => WoodPicture,
                GiftBoxType.Silver => SilverPicture,
                _ => GoldPicture,
            };
        sign.Require("img-bg/txt-unlockAt").Require<TextView>().SetFormattedTextById("txtUnlockAt", box.StandsOnLevel);
    }

    public void Hide()
    {
        if (Sign != null)
            Sign.SetActive(false);
    }

    public void OnNextGiftPressed(Button button) => this.Tap(button, nameof(OpenNextGift));

    public void OpenNextGift()
    {
        if (NextBox is { } next)
            LevelGiftEventScreen.Open(next.Level);
    }
}
