using System.Globalization;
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
        Gifts.NoteTold();
        Analytics.Instance.LogScreen("gift_tournament_start");
        Object.PlaySound(StartSound);
        foreach (var box in Gifts.GiftBoxes)
        {
            var text = box.GiftType switch
            {
                GiftBoxType.Wood => WoodLevelText,
                GiftBoxType.Silver => SilverLevelText,
                _ => GoldLevelText,
            };
            if (text != null)
                text.SetFormattedTextById(
                    "txt_level",
                    new TextPlaceholder("###", box.StandsOnLevel.ToString(CultureInfo.InvariantCulture))
                );
        }

        LevelGiftEventController.OnLevelGiftEventEnded += OnClose;
        if (!Gifts.ShouldShowCloseScreen && MapController.Instance != null)
            MapController.Enqueue(
                new MapQueueEntry(
                    nameof(MapController.PlaceGiftBoxes),
                    false,
                    PopupPriority.RuntimeCondition,
                    typeof(MapController),
                    [new("delay", 0f), new("doAnimateBoxes", true)]
                )
            );
    }

    protected override void OnDisable()
    {
        LevelGiftEventController.OnLevelGiftEventEnded -= OnClose;
        // The map names the next box only after this window.
        if (MapController.Instance != null)
            MapController.Instance.ShowNextGift();
    }

    public void OnOkPressed(Button clickedButton) => this.CloseWithTap(clickedButton);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}

/// <summary>What several windows of the gift boxes show alike.</summary>
internal static class GiftTexts
{
    /// <summary>Writes "A gift is waiting at level 12", with the number in red.</summary>
    public static void ShowLevel(TextView? text, int level)
    {
        if (text != null)
            text.SetFormattedTextById(
                "txtGiftEventScreen",
                new TextPlaceholder(
                    "###",
                    string.Create(CultureInfo.InvariantCulture, $"<color=#ff0500>{level}</color>")
                )
            );
    }

    /// <summary>Shows the picture of one kind of box.</summary>
    public static void ShowBox(GiftBoxType kind, SceneObject? wood, SceneObject? silver, SceneObject? gold)
    {
        if (wood != null)
            wood.SetActive(kind == GiftBoxType.Wood);
        if (silver != null)
            silver.SetActive(kind == GiftBoxType.Silver);
        if (gold != null)
            gold.SetActive(kind is not (GiftBoxType.Wood or GiftBoxType.Silver));
    }
}
