using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The buttons in the rows of <see cref="FacebookPanel"/>. Each sends a life or an invitation to the friend in its row.
/// </summary>
internal sealed class FriendRowButtons
{
    private const float ShrinkTime = 0.25f;

    private readonly Dictionary<SceneObject, string> friendIds = [];

    /// <summary>What the player has pressed last. It is sent a moment later.</summary>
    private SceneObject? pressed;

    /// <summary>Shows the button in a friend's row.</summary>
    internal void Show(SceneObject row, string part, string friendId)
    {
        var button = row.Require(part);
        friendIds[button] = friendId;
        // Tests and testers tell the buttons of the rows apart by their names.
        button.Name = $"{part}-{friendId}";
        button.SetActive(true);
    }

    /// <summary>To be called when the rows are removed.</summary>
    internal void Clear() => friendIds.Clear();

    internal void SetPressed(Button button) => pressed = button.Object;

    /// <summary>
    /// Sends to the friend whose button was pressed. The button goes at once, so that nobody gets the same twice, and
    /// comes back if nothing was sent.
    /// </summary>
    /// <param name="message">Follows the player's first name, and so begins with a blank.</param>
    /// <param name="kind">One of <see cref="FriendRequestKind"/>.</param>
    internal void SendToPressed(string message, string kind)
    {
        // The rows may have been made anew since the tap.
        if (pressed is not { } button || !friendIds.TryGetValue(button, out var friendId))
            return;
        var social = FacebookManager.Instance;
        if (!social.IsLoggedIn())
        {
            LoginGate.OpenLogin();
            return;
        }

        Hide(button);
        FriendRequestSender.Send(social.MyFirstName + message, kind, [friendId], reached =>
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
