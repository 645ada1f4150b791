using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows which tab of the panel is open, and the shade over the map.</summary>
public sealed partial class RightSidePanel
{
    public ImageView? SettingsButton,
        MapButton,
        InboxButton;

    /// <summary>Darkens the map beside an open panel.</summary>
    public SceneObject? Shade;

    /// <summary>How many messages wait.</summary>
    public SceneObject? InboxBadge;

    [Names(NameOf.Picture)]
    public string ActiveTabSprite = "",
        NormalTabSprite = "";

    private void ShowTabs()
    {
        ShowTab(SettingsButton, Tab.Settings);
        ShowTab(MapButton, Tab.Map);
        ShowTab(InboxButton, Tab.Inbox);
    }

    private void ShowTab(ImageView? button, Tab tab)
    {
        if (button == null)
            return;
        var isActive = IsOpen && tab == CurrentTab;
        button.Sprite = isActive ? ActiveTabSprite : NormalTabSprite;
        button.Object.ShowPart("img-arrow", isActive);
    }

    public void OnInitCompleted(bool status) => ShowInboxTab();

    /// <summary>Only players who can have friends have an inbox; for others the bar of tabs is shorter.</summary>
    private void ShowInboxTab()
    {
        const float tabHeight = 87,
            rim = 6;
        var hasInbox = FacebookManager.IsAvailable;
        if (InboxButton != null)
            InboxButton.Object.SetActive(hasInbox);
        var tabCount = hasInbox ? 3 : 2;
        if (Object.Find("btn-panel") is { Rect: { } bar })
            bar.SetSize(bar.Size with { Y = tabCount * tabHeight + rim });
    }

    private void ShowShade(bool shown)
    {
        if (Shade != null)
            Shade.SetActive(shown);
    }
}
