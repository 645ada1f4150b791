using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells players that they have come further than a friend, and lets them share that. It could also say "than all of
/// them", but the game never asks for that. Opens after a won level.
/// </summary>
public sealed class FriendPassedWindow : Component
{
    private const float FillDelay = 0.1f,
        WideScale = 0.8f;

    /// <summary>Seconds for which the sign turns before the share window comes, and until the next tap acts.</summary>
    private const float ShareDelay = 3,
        ShareTap = 3.5f;

    /// <summary>Names of parts in the template.</summary>
    private const string Content = "MainContent",
        Picture = "Image-Profilepic",
        Name = "Text-Name";

    /// <summary>
    /// Makes what friends read and see when the player shares the news. It names nobody until the window is filled.
    /// </summary>
    private Func<SharedNews> makeCard = () => PassedFriendCard.For(friend: null, level: 0);

    /// <summary>The player, and who has been passed: each has a picture and a name.</summary>
    public SceneObject? PlayerPanel,
        FriendPanel;

    public TextView? MessageText;

    /// <summary>Turns until the share window comes.</summary>
    public SceneObject? LoadingIndicator;

    private static FacebookManager Social => FacebookManager.Instance;

    protected override void OnEnable() => OrientationDetector.OnOrientationChanged += OnOrientationChanged;

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OnOrientationChanged;

    protected override void OnStart() => OnOrientationChanged(OrientationDetector.Instance.CurrentOrientation);

    public void OnOrientationChanged(Orientation orientation)
    {
        var scale = orientation == Orientation.Landscape ? WideScale : 1;
        Object.Require(Content).LocalScale = new Vector3(scale, scale, 1);
    }

    // ---- What it tells ----

    /// <param name="level">The level just won.</param>
    /// <param name="isAheadOfAll">No friend is ahead any more.</param>
    public void Fill(int level, bool isAheadOfAll) => StartRoutine(FillAfterDelay(level, isAheadOfAll));

    public IEnumerator<Wait> FillAfterDelay(int level, bool isAheadOfAll)
    {
        yield return Wait.Seconds(FillDelay);
        ShowPlayer();
        FriendPanel!.SetActive(!isAheadOfAll);
        if (isAheadOfAll)
        {
            makeCard = () => PassedFriendCard.ForLead(level);
            MessageText!.SetTextById("txt_aheadAll");
            yield break;
        }

        // Somebody whose newest level is the one that the player has just won. Only the developer panel opens the
        // window without such a friend, and then the template's words stay.
        var friend = Social.Friends.Others.FirstOrDefault(one => one.LastUnlockedLevel == level);
        makeCard = () => PassedFriendCard.For(friend, level);
        if (friend is not null)
            ShowFriend(friend);
    }

    private void ShowPlayer()
    {
        if (Social.Friends.Me is not null)
            PlayerPanel!.Require(Picture).GetOrAdd<PlayerImage>();
        var firstName = PlayerName.ForPlayer.Split(' ')[0];
        NameLabel.WriteName(PlayerPanel!.Require(Name).Require<TextView>(), firstName);
    }

    private void ShowFriend(PlayingFriend friend)
    {
        FriendImage.Show(FriendPanel!.Require(Picture).Require<ImageView>(), friend.Id);
        NameLabel.WriteName(FriendPanel!.Require(Name).Require<TextView>(), friend.FirstName);
        MessageText!.Text = LocaleManager.Instance.GetFormattedText(
            "txt_aheadText",
            new TextPlaceholder("###", friend.FirstName)
        );
    }

    // ---- Sharing it ----

    public void OnShareButtonPressed(Button button)
    {
        if (!ButtonTaps.TryTap(button, ShareTap))
            return;
        StartLoadingIndicator();
        CallLater(nameof(ShareOrLogIn), ShareDelay);
    }

    public void ShareOrLogIn()
    {
        StopLoadingIndicator();
        if (Internet.IsReachable && Social.IsLoggedIn())
            OpenShareDialog();
        else
            LoginGate.OpenLogin();
    }

    public void OpenShareDialog()
    {
        if (!Social.IsLoggedIn())
            return;
        var (title, message, picture) = makeCard();
        CloudWait.Instance.Begin(nameof(FriendPassedWindow), CloudWait.CommonTimeout);
        FriendShare.Send(title, message, picture, OnShareCompleted);
    }

    /// <summary>Closes the window if the player has shared. Otherwise it stays, and they can try again.</summary>
    public void OnShareCompleted(bool isDone)
    {
        CloudWait.Instance.End(nameof(FriendPassedWindow));
        var isWindowThere = this != null;
        if (isWindowThere && isDone)
            OnClose();
    }

    public void StartLoadingIndicator() => LoadingIndicator!.SetActive(true);

    public void StopLoadingIndicator() => LoadingIndicator!.SetActive(false);

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
