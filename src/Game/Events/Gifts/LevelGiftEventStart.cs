using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Announces the three boxes. When it has closed they fall onto the map.</summary>
public sealed class LevelGiftEventStart : Component
{
    public TextView? txt_Gift1, txt_Gift2, txt_Gift3;

    [Names(NameOf.Sound)]
    public string StartSound = "";

    private static LevelGiftEventController Gifts => LevelGiftEventController.Instance;

    protected override void OnEnable()
    {
        Gifts.NoteTold();
        Analytics.Instance.LogScreenName("gift_tournament_start");
        Object.audio_playOneShot(StartSound);
        foreach (var box in Gifts.lstLevelGiftDetails)
        {
            var text = box.GiftType switch { GiftboxType.Wood => txt_Gift1, GiftboxType.Silver => txt_Gift2, _ => txt_Gift3 };
            if (text != null) text.setFormattedTextWithID("txt_level", new TextFormation("###", GiftTexts.LevelOf(box)));
        }

        LevelGiftEventController.OnLevelGiftEventCompleted += OnClose;
        if (!Gifts.doShowCloseScreen && EpisodeScreenManager.instance != null)
            EpisodeScreenManager.AddDetailsInPopupList(new PopupQueue(nameof(EpisodeScreenManager.SetLevelGiftboxes), false, PopupPriority.RuntimeCondition,
                typeof(EpisodeScreenManager), [new("delay", 0f), new("doAnimateBoxes", true)]));
    }

    /// <summary>If the time has run out meanwhile, the map has the last window in its queue.</summary>
    protected override void OnDisable()
    {
        LevelGiftEventController.OnLevelGiftEventCompleted -= OnClose;
        // Only now does it name the next box.
        if (EpisodeScreenManager.instance != null) EpisodeScreenManager.instance.CheckForGiftEventStatus();
    }

    public void OnOkPressed(Button clickedButton) => this.Tap(clickedButton, GameUIController.ButtonTypes.Green_button_type_1, nameof(OnClose));

    public void OnClose() => StackManager.instance.Close(Object);
}

/// <summary>What the windows of the gifts write alike.</summary>
internal static class GiftTexts
{
    /// <summary>The level on whose button the box stands.</summary>
    public static string LevelOf(LevelGiftEventRewards box) => (box.Level + 1).ToString(CultureInfo.InvariantCulture);

    public static void WriteLevel(TextView? text, string id, string place, string level)
    {
        if (text != null) text.setFormattedTextWithID(id, new TextFormation(place, $"<color=#ff0500>{level}</color>"));
    }

    /// <summary>Shows the picture of one kind of box.</summary>
    public static void ShowBox(GiftboxType kind, SceneObject? wood, SceneObject? silver, SceneObject? gold)
    {
        if (wood != null) wood.SetActive(kind == GiftboxType.Wood);
        if (silver != null) silver.SetActive(kind == GiftboxType.Silver);
        if (gold != null) gold.SetActive(kind is not (GiftboxType.Wood or GiftboxType.Silver));
    }
}
