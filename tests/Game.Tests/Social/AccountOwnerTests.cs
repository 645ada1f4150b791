using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Social;

/// <summary>Where somebody has played already, the game asks whose a new account is.</summary>
public sealed class AccountOwnerTests : AccountTest
{
    /// <summary>
    /// Ann has logged out of her account, and somebody makes a new one on this device. The game asks whether it is Ann
    /// ("join") and, if not, whether to begin at level 1 ("anew"). Then two new social accounts come.
    /// </summary>
    [Fact]
    public void Where_somebody_has_played_a_new_account_asks_whose_it_is()
    {
        const string ben = "ben@mail.com";
        OpenMap(level: 5);
        SignUp(Address);
        Assert.Null(ServiceWindow.Newest);

        FollowLink();
        OpenAccount();
        Type("field-email", Address);
        Type("field-password", Secret);
        Press("btn-login");
        Stage.Run(5);
        MailAccount.LogOut();
        var faceOfAnn = PlayerAvatar.Id;

        // Ben changes his mind first, and then begins anew.
        SignUp(ben);
        Answer("join", Address, "5", one => one.OnNotMe());
        Answer("anew", ben, "1", one => one.OnStay());
        Assert.False(Window.Require("Window/SuccessContent").ActiveInTree);
        Assert.True(Field("field-email").IsFocused, "Another address can't be typed at once");

        Press("btn-signup");
        Answer("join", Address, "5", one => one.OnNotMe());
        Answer("anew", ben, "1", one => one.OnBeginAnew());
        Assert.True(Window.Require("Window/SuccessContent").ActiveInTree);
        FollowLink();
        Press("btn-ok");

        OpenAccount();
        Type("field-email", ben);
        Type("field-password", Secret);
        Press("btn-login");
        Stage.Run(5);
        Assert.Equal((1, ben), (UserProfile.LastUnlockedLevel, MailAccount.Address));

        // The pin on the map shows who plays now.
        var pin = MapRoad.Instance!.Object.GetAllBelow<PlayerImage>(withInactive: true).First();
        Assert.NotEqual(faceOfAnn, PlayerAvatar.Id);
        Assert.Equal(Faces.Own, pin.Object.Require<ImageView>().Sprite);

        // Ben has a social account, too. The cross of the question is no answer.
        ComeAs("Ben");
        Answer("join", ben, "1", one =>
        {
            Stage.Run(1);
            new SimplePlayer(Stage, Stage.Random).Tap(one.Object.Require("join/Window/btn-close").Position);
        });
        var window = ServiceWindow.Newest!.Object;
        Assert.False(window.Require("join").ActiveSelf);
        Assert.False(window.Require("anew").ActiveSelf);
        Assert.True(
            window.Require("Window/input-name").Require<InputField>().IsFocused,
            "Another name can't be typed at once"
        );
        window.Require<LogInWindow>().OnGo();
        Answer("join", ben, "1", one => one.OnMe());
        Assert.Equal((ben, "Ben"), (MailAccount.Address, FacebookManager.Instance.MyName));

        // Cy is somebody else.
        var idOfBen = UserProfile.PlayerId;
        FacebookManager.Instance.Logout();
        ComeAs("Cy");
        Answer("anew", "old face", "1", one => one.OnBeginAnew());
        Assert.Equal(("NA", "Cy"), (MailAccount.Address, FacebookManager.Instance.MyName));
        Assert.NotEqual(idOfBen, UserProfile.PlayerId);
    }

    /// <summary>A new social account is made with this name.</summary>
    private void ComeAs(string name)
    {
        FacebookManager.Instance.Login();
        Stage.Run(0.5f);
        var window = ServiceWindow.Newest!.Object;
        window.Require("Window/input-name").Require<InputField>().Text = name;
        window.Require<LogInWindow>().OnGo();
    }

    /// <summary>Checks a question about the new account, and answers it.</summary>
    /// <param name="question">"join" or "anew".</param>
    /// <param name="name">Whoever has played here so far, as the question names them.</param>
    /// <param name="level">Their level.</param>
    /// <param name="answer">Presses a button.</param>
    private void Answer(string question, string name, string level, Action<LogInWindow> answer)
    {
        var window = ServiceWindow.Newest!.Object.Require(question);
        var text = window.Require($"Window/txt-{question}").Require<TextView>().Text;
        Assert.True(window.ActiveInTree, question);
        Assert.Contains(name, text, StringComparison.Ordinal);
        Assert.Contains($"level {level}", text, StringComparison.Ordinal);

        answer(ServiceWindow.Newest!.Object.Require<LogInWindow>());
        Stage.Run(5);
    }
}
