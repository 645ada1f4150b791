/*
 * Shows the player's completed levels, stars and percentage, written once at the start, and leads
 * out of the account. The buttons run their methods by name after LeaveDelay, except that the
 * logout itself happens at once and only the closing waits.
 */
using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The account that is logged in: what it has reached, and the ways to another password and out.</summary>
public sealed class TalLogoutScreen : Component
{
    private const float LeaveDelay = 0.5f;

    /// <summary>Holds the numbers.</summary>
    public SceneObject? ObjectiveContent;

    public TextView? txt_email;

    protected override void OnStart()
    {
        // The last unlocked level is still to be won, so it does not count until all are won: with
        // level 41 unlocked of 200, done is 40 and the percentage 40 * 100 / 200 = 20.
        var (done, total) = (UserProfile.LastUnlokedLevel - (UserProfile.HasWonAll ? 0 : 1), UserProfile.TotalLevels);
        Write("Text-LevelCompleted", done);
        Write("Text-StarCollected", UserProfile.LevelDetails.Sum(level => level.LevelStar));
        // Multiplies first, because whole-number division would otherwise give 0 until done
        // reaches the total.
        Write("Text-TotalPlayed", total == 0 ? 0 : done * 100 / total, "%");
        if (txt_email != null) Faces.WriteLine(txt_email, UserProfile.UserEmailId);
    }

    private void Write(string name, int number, string unit = "") =>
        ObjectiveContent!.Require(name).Require<TextView>().Text = number.ToString(CultureInfo.InvariantCulture) + unit;

    public void OnLogOutPressed(Button button)
    {
        if (!this.TryTap(button, GameUIController.ButtonTypes.Green_button_type_1)) return;
        DataBaseManager.instance.TalLogout();
        CallLater(nameof(OnClose), LeaveDelay);
    }

    public void OnResetPasswordPressed(Button button) => this.Tap(button, GameUIController.ButtonTypes.blue_button_type_1, nameof(OnResetClick), LeaveDelay);

    public void OnClosePressed(Button button) => this.Tap(button, GameUIController.ButtonTypes.close_button, nameof(OnClose), LeaveDelay);

    public void OnClose() => StackManager.instance.Close(Object);

    public void OnResetClick()
    {
        OnClose();
        StackManager.instance.SpawnUIScreen(nameof(TalResetPasswordScreen));
    }
}
