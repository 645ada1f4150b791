using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Sends lives and invitations by the buttons in the rows, one at a time.</summary>
public sealed partial class FacebookPanel
{
    private const float ShrinkTime = 0.25f;

    /// <summary>For each button in a row, the id of the friend for whom it is.</summary>
    private readonly Dictionary<SceneObject, string> friendsOfButtons = [];

    /// <summary>The button in a row that the player has pressed last. It is sent a moment later.</summary>
    private SceneObject? pressed;

    private void ShowButton(SceneObject row, string part, string friendId)
    {
        var button = row.Require(part);
        friendsOfButtons[button] = friendId;
        // Tests and testers tell the buttons of the rows apart by their names.
        button.Name = $"{part}-{friendId}";
        button.SetActive(true);
    }

    public void OnSendLifeButtonClick(Button button) => Choose(button, nameof(OnSendLifeClick));

    public void OnSmallInviteButtonClick(Button button) => Choose(button, nameof(OnSmallInviteClick));

    /// <summary>Notes the pressed button, and sends what it is for a moment later.</summary>
    private void Choose(Button button, string method)
    {
        if (!InputController.IsInputEnabled)
            return;
        pressed = button.Object;
        this.Tap(button, method, TapTime);
    }

    public void OnSendLifeClick() => Send(FacebookSendLives.LifeMessage, FacebookManager.SendLife);

    public void OnSmallInviteClick() => Send(FacebookInviteFriends.InviteMessage, FacebookManager.Invite);

    /// <summary>
    /// The button goes at once, so that nobody gets the same twice, and comes back if nothing was sent.
    /// </summary>
    private void Send(string message, string kind)
    {
        // The rows may have been made anew since the tap.
        if (pressed is not { } button || !friendsOfButtons.TryGetValue(button, out var friendId))
            return;
        if (!Social.IsLoggedIn())
        {
            LoginGate.AskToLogIn();
            return;
        }

        Hide(button);
        Social.SendAppRequest(Social.MyFirstName + message, kind, [friendId], reached =>
        {
            if (reached.Count == 0 && button != null)
                ShowAgain(button);
        });
    }

    private static void Hide(SceneObject button)
    {
        button.Require<Button>().Interactable = false;
        button.DoScale(0, ShrinkTime).SetEase(Ease.InBack);
    }

    private static void ShowAgain(SceneObject button)
    {
        Tween.Stop(button);
        button.LocalScale = Vector3.One;
        button.Require<Button>().Interactable = true;
    }
}
