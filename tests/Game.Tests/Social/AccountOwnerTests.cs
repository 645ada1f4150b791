using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Social;

/// <summary>Where somebody has played already, the game asks whose a new account is.</summary>
public sealed class AccountOwnerTests : AccountTest
{
    private const string Ben = "ben@mail.com";

    /// <summary>
    /// Two questions: whether the new account is for the player who was here last, and if not, whether to begin at
    /// level 1.
    /// </summary>
    private const string IsItYou = "join",
        BeginsAnew = "anew";

    /// <summary>The text of the first question.</summary>
    private const string PlaysHere = "txt_joinOwn";

    private int faceOfAnn;

    /// <summary>Ann has played here with an account, and has logged out.</summary>
    private void LeaveAsAnn()
    {
        OpenMap(level: 5);
        SignUp(Address);
        Assert.Null(ServiceWindow.Newest);
        FollowLink();
        LogIn(Address, Password);
        Stage.Run(5);
        MailAccount.LogOut();
        faceOfAnn = PlayerAvatar.Id;
    }

    /// <summary>Then Ben makes an account, and begins at level 1.</summary>
    private void BeginAnewAsBen()
    {
        LeaveAsAnn();
        SignUp(Ben);
        Answer(IsItYou, PlaysHere, Address, "5", one => one.OnNotMe());
        Answer(BeginsAnew, "txt_joinOtherMail", Ben, "1", one => one.OnBeginAnew());
        Assert.True(Window.Require("Window/SuccessContent").ActiveInTree);
        FollowLink();
        Press("btn-ok");
        LogIn(Ben, Password);
        Stage.Run(5);
    }

    [Fact]
    public void Who_does_not_want_to_begin_anew_can_type_another_address()
    {
        LeaveAsAnn();
        SignUp(Ben);
        Answer(IsItYou, PlaysHere, Address, "5", one => one.OnNotMe());
        Answer(BeginsAnew, "txt_joinOtherMail", Ben, "1", one => one.OnStay());
        Assert.False(Window.Require("Window/SuccessContent").ActiveInTree);
        Assert.True(Field("field-email").IsFocused, "Another address can't be typed at once");

        // With the next click the game asks once more.
        Press("btn-signup");
        Answer(IsItYou, PlaysHere, Address, "5", one => one.OnNotMe());
    }

    [Fact]
    public void Who_begins_anew_has_a_level_and_a_face_of_their_own()
    {
        BeginAnewAsBen();
        Assert.Equal((1, Ben), (UserProfile.LastUnlockedLevel, MailAccount.Address));

        // The pin on the map shows who plays now.
        var pin = MapRoad.Instance!.Object.GetAllInChildren<PlayerImage>(withInactive: true).First();
        Assert.NotEqual(faceOfAnn, PlayerAvatar.Id);
        Assert.Equal(Faces.PlayerFace, pin.Object.Require<ImageView>().Sprite);
    }

    [Fact]
    public void A_new_social_account_can_join_the_player_who_is_there()
    {
        BeginAnewAsBen();
        ComeAs("Ben");

        // The cross of the question is no answer.
        Answer(IsItYou, PlaysHere, Ben, "1", one =>
        {
            Stage.Run(1);
            new SimplePlayer(Stage, Stage.Random).Tap(one.Object.Require("join/Window/btn-close").Position);
        });
        var window = ServiceWindow.Newest!.Object;
        Assert.False(window.Require(IsItYou).ActiveSelf);
        Assert.False(window.Require(BeginsAnew).ActiveSelf);
        Assert.True(
            window.Require("Window/input-name").Require<InputField>().IsFocused,
            "Another name can't be typed at once"
        );
        window.Require<LogInWindow>().OnGo();
        Answer(IsItYou, PlaysHere, Ben, "1", one => one.OnMe());
        Assert.Equal((Ben, "Ben"), (MailAccount.Address, FacebookManager.Instance.MyName));
    }

    [Fact]
    public void A_new_social_account_after_a_logout_is_somebody_else()
    {
        BeginAnewAsBen();
        ComeAs("Ben");
        Answer(IsItYou, PlaysHere, Ben, "1", one => one.OnMe());
        var idOfBen = UserProfile.PlayerId;
        FacebookManager.Instance.Logout();
        ComeAs("Cy");
        // Nobody is logged in who could be named. The question says that Ben's road is saved behind "the old face".
        Answer(BeginsAnew, "txt_newRoadText", name: "", level: "", one => one.OnBeginAnew());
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
    /// <param name="question"><see cref="IsItYou"/> or <see cref="BeginsAnew"/>.</param>
    /// <param name="textId">What it says, with a name and a level.</param>
    /// <param name="answer">Presses a button.</param>
    private void Answer(string question, string textId, string name, string level, Action<LogInWindow> answer)
    {
        var window = ServiceWindow.Newest!.Object.Require(question);
        var text = window.Require($"Window/txt-{question}").Require<TextView>().Text;
        Assert.True(window.ActiveInTree, question);
        Assert.Equal(Words.Of(textId, name).Replace("##", level, StringComparison.Ordinal), text);

        answer(ServiceWindow.Newest!.Object.Require<LogInWindow>());
        Stage.Run(5);
    }
}
