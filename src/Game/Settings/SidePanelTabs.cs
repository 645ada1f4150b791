using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The three tabs of the <see cref="RightSidePanel"/>, one below the other. The open one has a picture of its own, and
/// an arrow. That of the inbox says how many messages wait.
/// </summary>
public sealed class SidePanelTabs : Component
{
    /// <summary>Height of a tab with the gap below it, and of the bar's upper and lower rim together.</summary>
    private const float TabHeight = 87,
        Rim = 6;

    public ImageView? SettingsTab,
        MapTab,
        InboxTab;

    /// <summary>The number of messages, on the tab of the inbox. Hidden while there are none.</summary>
    public TextView? MessageCount;

    [Names(NameOf.Picture)]
    public string OpenPicture = "",
        ClosedPicture = "";

    protected override void OnEnable()
    {
        FacebookManager.OnInitCompleted += OnFriendsNetworkReady;
        UpdateInboxTab();
        ShowMessageCount();
    }

    protected override void OnDisable() => FacebookManager.OnInitCompleted -= OnFriendsNetworkReady;

    /// <summary>Messages also go while the panel is open: the player answers them there.</summary>
    protected override void OnFrame() => ShowMessageCount();

    private void ShowMessageCount()
    {
        if (MessageCount == null)
            return;
        var count = FacebookManager.Instance.Inbox.Requests.Count;
        MessageCount.Text = count.ToString(CultureInfo.InvariantCulture);
        MessageCount.Object.Parent!.SetActive(count > 0);
    }

    private void OnFriendsNetworkReady(bool isReady) => UpdateInboxTab();

    /// <summary>Only players who can have friends have an inbox; for others the bar is shorter.</summary>
    private void UpdateInboxTab()
    {
        var hasInbox = FacebookManager.IsAvailable;
        if (InboxTab != null)
            InboxTab.Object.SetActive(hasInbox);
        var tabCount = hasInbox ? 3 : 2;
        var bar = Object.Rect!;
        bar.SetSize(bar.Size with { Y = tabCount * TabHeight + Rim });
    }

    /// <param name="openTab">Null if the panel is closed.</param>
    internal void Show(RightSidePanel.Tab? openTab)
    {
        Show(SettingsTab, openTab is RightSidePanel.Tab.Settings);
        Show(MapTab, openTab is RightSidePanel.Tab.Map);
        Show(InboxTab, openTab is RightSidePanel.Tab.Inbox);
    }

    private void Show(ImageView? tab, bool isOpen)
    {
        if (tab == null)
            return;
        tab.Sprite = isOpen ? OpenPicture : ClosedPicture;
        tab.Object.ShowPart("img-arrow", isOpen);
    }
}
