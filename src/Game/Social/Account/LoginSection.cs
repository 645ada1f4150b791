using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lines of the developer panel that open windows about accounts and friends which players see rarely, or never in this
/// edition.
/// </summary>
public sealed class LoginSection : DeveloperSection
{
    private static readonly string[] Windows =
    [
        nameof(SaveYourProgress),
        "AppleLogout_Message",
        "FacebookLogin",
        "FacebookLogin_LevelCompleted",
        nameof(FacebookPermission),
        "Facebook-InviteFriends",
        nameof(FullLifeScreen),
    ];

    public override string Title => "Accounts";

    public override int SortOrder => 61;

    public override IEnumerable<DeveloperLine> Lines()
    {
        foreach (var opener in Openers(Windows))
            yield return opener;
        yield return new DeveloperLine("A friend at this level has been passed", "open", () =>
            ScreenStack
                .Instance.OpenScreen("Facebook-AheadOfFriends")!
                .Require<FriendPassedWindow>()
                .Fill(UserProfile.LastUnlockedLevel, isAheadOfAll: false)
        );
        yield return new DeveloperLine("A banner for any program", "share", BannerShare.Begin);
        yield return new DeveloperLine("A letter that has not been followed", "open", () =>
            MailResendVerificationScreen.Open(MailAccount.Address)
        );
        yield return new DeveloperLine("A greeting with coins", "show", () =>
            Templates.Load("Popups/GoogleLoginSuccessful")!.Spawn(GameUIController.Instance.UICanvas!)
        );
    }
}
