using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Announces the three boxes. When it has closed they fall onto the map.</summary>
public sealed class LevelGiftEventStart : Component
{
    public TextView? WoodLevelText, SilverLevelText, GoldLevelText;

    [Names(NameOf.Sound)]
    public string StartSound = "";

    private static LevelGiftEventController Gifts => LevelGiftEventController.Instance;

    protected override void OnEnable()
    {
        Gifts.NoteTold();
        Analytics.Instance.LogScreen("gift_tournament_start");
        Object.PlaySound(StartSound);
        foreach (var box in Gifts.GiftBoxes)
        {
            var text = box.GiftType switch { GiftBoxType.Wood => WoodLevelText, GiftBoxType.Silver => SilverLevelText, _ => GoldLevelText };
            if (text != null) text.SetFormattedTextById("txt_level", new TextPlaceholder("###", GiftTexts.LevelOf(box)));
        }

        LevelGiftEventController.OnLevelGiftEventEnded += OnClose;
        if (!Gifts.ShouldShowCloseScreen && MapController.Instance != null)
            MapController.Enqueue(new MapQueueEntry(nameof(MapController.PlaceGiftBoxes), false, PopupPriority.RuntimeCondition,
                typeof(MapController), [new("delay", 0f), new("doAnimateBoxes", true)]));
    }

    /// <summary>If the time has run out meanwhile, the map has the last window in its queue.</summary>
    protected override void OnDisable()
    {
        LevelGiftEventController.OnLevelGiftEventEnded -= OnClose;
        // Only now does it name the next box.
        if (MapController.Instance != null) MapController.Instance.ShowNextGift();
    }

    public void OnOkPressed(Button clickedButton) => this.Tap(clickedButton, nameof(OnClose));

    public void OnClose() => ScreenStack.Instance.Close(Object);
}

/// <summary>What the windows of the gifts write alike.</summary>
internal static class GiftTexts
{
    /// <summary>The level on whose button the box stands.</summary>
    public static string LevelOf(LevelGiftBox box) => (box.Level + 1).ToString(CultureInfo.InvariantCulture);

    public static void WriteLevel(TextView? text, string id, string place, string level)
    {
        if (text != null) text.SetFormattedTextById(id, new TextPlaceholder(place, $"<color=#ff0500>{level}</color>"));
    }

    /// <summary>Shows the picture of one kind of box.</summary>
    public static void ShowBox(GiftBoxType kind, SceneObject? wood, SceneObject? silver, SceneObject? gold)
    {
        if (wood != null) wood.SetActive(kind == GiftBoxType.Wood);
        if (silver != null) silver.SetActive(kind == GiftBoxType.Silver);
        if (gold != null) gold.SetActive(kind is not (GiftBoxType.Wood or GiftBoxType.Silver));
    }
}
