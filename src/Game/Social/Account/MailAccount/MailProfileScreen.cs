using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows players who are logged in by e-mail how far they have come. Here they can change their password, and log out.
/// </summary>
public sealed class MailProfileScreen : Component
{
    private const float LeaveDelay = 0.5f;

    /// <summary>Holds the labels for the numbers.</summary>
    public SceneObject? StatisticsContent;

    public TextView? EmailText;

    protected override void OnStart()
    {
        var total = UserProfile.TotalLevels;
        // The newest level is open, and not won yet, unless it is the last one of all.
        var done = UserProfile.HasWonAll ? UserProfile.LastUnlockedLevel : UserProfile.LastUnlockedLevel - 1;
        Write("Text-LevelCompleted", done);
        Write("Text-StarCollected", LevelRecords.Road.Sum(level => level.LevelStar));
        var percentDone = total == 0 ? 0 : done * 100 / total;
        Write("Text-TotalPlayed", percentDone, unit: "%");
        if (EmailText != null)
            NameLabel.WriteLine(EmailText, MailAccount.Address);
    }

    private void Write(string name, int number, string unit = "") =>
        StatisticsContent!.Require(name).Require<TextView>().Text =
            number.ToString(CultureInfo.InvariantCulture) + unit;

    public void OnLogOutPressed(Button button)
    {
        if (!ButtonTaps.TryTap(button))
            return;
        MailAccount.LogOut();
        CallLater(nameof(OnClose), LeaveDelay);
    }

    public void OnResetPasswordPressed(Button button) => this.Tap(button, nameof(OpenPasswordChange), LeaveDelay);

    public void OnClosePressed(Button button) => this.Tap(button, nameof(OnClose), LeaveDelay);

    public void OnClose() => ScreenStack.Instance.Close(Object);

    public void OpenPasswordChange()
    {
        OnClose();
        ScreenStack.Instance.OpenScreen("TalResetPasswordScreen");
    }
}
