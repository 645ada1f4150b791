using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Announces the three gift boxes, and names their levels. When this window has closed, they fall onto the road.
/// </summary>
public sealed class LevelGiftEventStart : Component
{
    public TextView? WoodLevelText,
        SilverLevelText,
        GoldLevelText;

    [Names(NameOf.Sound)]
    public string StartSound = "";

    private static LevelGiftEventController Gifts => LevelGiftEventController.Instance;

    protected override void OnEnable()
    {
        StoredGiftEvent.MarkAnnounced();
        Analytics.Instance.LogScreen("gift_tournament_start");
        Object.PlaySound(StartSound);
        foreach (var box in Gifts.GiftBoxes)
            ShowLevel(box);
        LevelGiftEventController.TimeOver += OnClose;
        if (MapController.Instance != null)
            MapQueue.Enqueue(GiftBoxesOnMap.NewBoxes);
    }

    private void ShowLevel(LevelGiftBox box)
    {
        var text = box.GiftType switch
        {
            GiftBoxType.Wood => WoodLevelText,
            GiftBoxType.Silver => SilverLevelText,
            _ => GoldLevelText,
        };
        if (text != null)
            text.SetFormattedTextById("txt_level", box.StandsOnLevel);
    }

    protected override void OnDisable()
    {
        LevelGiftEventController.TimeOver -= OnClose;
        // The map names the next box only after this window.
        if (MapController.Instance != null)
            MapController.Instance.NextGift.Refresh();
    }

    public void OnOkPressed(Button clickedButton) => this.CloseWithTap(clickedButton);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
