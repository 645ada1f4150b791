using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Reminds a player on the map that their data will be erased. It stays until they take the wish back, or somebody else
/// logs in.
/// </summary>
public sealed class ErasureNotice : ConsentWindow
{
    /// <summary>The window gets so much shorter without the button that leads to the logins.</summary>
    private const float ButtonHeight = 84;

    public TextView? DeadlineText;

    public SceneObject? Window;

    /// <summary>The button that leads to the logins.</summary>
    public SceneObject? LoginButton;

    protected override void OnStart()
    {
        // A guest's progress would join whoever logs in.
        if (NextPlayerChoice.IsGuest)
            RemoveLoginButton();
        if (DeadlineText != null)
            DeadlineText.Text = ErasureDeadline.Describe(ErasureRequest.Deadline);
    }

    private void RemoveLoginButton()
    {
        if (LoginButton == null || Window == null)
            return;
        LoginButton.SetActive(false);
        Shorten(Window);
        Shorten(Window.Require("frame"));
    }

    private static void Shorten(SceneObject part)
    {
        if (part.Rect is { } rect)
            rect.SetSize(rect.Size with { Y = rect.Size.Y - ButtonHeight });
    }

    public void OnWithdrawButtonPressed() => Press(nameof(Withdraw), QuickDelay);

    /// <summary>The logins are in the settings.</summary>
    public void OnSomebodyElsePressed() => Press(nameof(OpenSettings), QuickDelay);

    public void OpenSettings() => ScreenStack.Instance.OpenScreen("SettingsScreen");

    /// <summary>Once the cloud has agreed, <see cref="ErasureRequest"/> closes this notice.</summary>
    public void Withdraw() => ErasureRequestSender.Instance.Withdraw(onAnswer: _ => { });
}
