using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// The window in which players without the makers' servers log in to a social account: they choose a name, or are
/// somebody who has played here.
/// </summary>
public sealed class LogInWindowTests : ProfileTest
{
    /// <summary>After a tap the window takes no other one for this time: it would be that of a double-click.</summary>
    private const float UntilNextTap = 0.6f;

    /// <summary>The window that is open.</summary>
    private static LogInWindow Window => (LogInWindow)ServiceWindow.Newest!;

    [Fact]
    public void A_new_name_is_one_plain_line()
    {
        Start();
        FacebookManager.Instance.Login();
        for (var i = 0; i < 3; i++)
            Stage.Step();
        var window = Window;
        Stage.Run(1);

        // There is no name yet: the enter key does nothing.
        Stage.Service<InputService>().Type('\r');
        Stage.Step();
        Assert.NotNull(ServiceWindow.Newest);
        Assert.True(NameField(window).IsFocused);

        TypeName(window, "  <b>Mo\nthe very first one of all  ");
        Stage.Run(0.2f);
        Assert.True(FacebookManager.Instance.IsLoggedIn());
        var name = FacebookManager.Instance.MyName;
        Assert.True(name.Length is > 2 and <= 16 && !name.Contains('<') && !name.Contains('\n'), name);
        Assert.All(FacebookManager.Instance.MyId, letter => Assert.True(char.IsAsciiDigit(letter)));

        Restart();
        Assert.Equal(name, FacebookManager.Instance.MyName);
        var id = FacebookManager.Instance.MyId;

        // The next login must know whether it is somebody else.
        FacebookManager.Instance.Logout();
        Assert.False(FacebookManager.Instance.IsLoggedIn());
        Assert.Equal(id, FacebookManager.Instance.MyId);
    }

    [Fact]
    public void A_new_name_can_be_typed_at_once_and_the_back_key_leaves_the_field_first()
    {
        Start();
        FacebookManager.Instance.Login();
        Stage.Run(1);
        var (window, input) = (ServiceWindow.Newest!, Stage.Service<InputService>());
        input.Type('M');
        input.Back();
        Stage.Step();
        Assert.Equal(window, ServiceWindow.Newest);
        Assert.Equal("M", NameField(Window).Text);
        input.Back();
        Stage.Step();
        Assert.Null(ServiceWindow.Newest);
    }

    [Fact]
    public void It_fits_the_screen_also_when_that_is_turned_meanwhile()
    {
        Start();
        FacebookManager.Instance.Login();

        // A wide window has more room beside its frame than an upright one.
        const float wide = 1096,
            upright = 560;
        Assert.Equal(wide, WidthOn(1280, 720));
        Assert.Equal(upright, WidthOn(640, 1136));
        Assert.Equal(wide, WidthOn(1280, 720));

        float WidthOn(int width, int height)
        {
            Stage.View.Resize(width, height);
            for (var frame = 0; frame < 3; frame++)
                Stage.Step();
            return Window.Object.Require("Window/frame").Rect!.Size.X;
        }
    }

    [Fact]
    public void Being_somebody_who_has_played_here_is_asked_about_first()
    {
        var mia = OpenWindowWhereMiaIsKnown();
        var window = Window;
        ChooseKnown(window, mia.Id);
        Assert.Contains("Mia", Question(window), StringComparison.Ordinal);
        Assert.Contains("23", Question(window), StringComparison.Ordinal);

        // The question can be closed, and asked again.
        window.OnClose();
        Assert.NotNull(ServiceWindow.Newest);
        Stage.Run(1);
        ChooseKnown(window, mia.Id);
        window.OnMe();
        Stage.Run(0.2f);
        Assert.Equal(mia.Id, FacebookManager.Instance.MyId);
        Assert.Equal("Mia", FacebookManager.Instance.MyName);
    }

    [Fact]
    public void The_second_click_of_a_double_click_is_no_answer()
    {
        var mia = OpenWindowWhereMiaIsKnown();
        var (window, input) = (Window, Stage.Service<InputService>());
        ChooseKnown(window, mia.Id);
        Stage.Step();
        Assert.False(input.InterfaceEnabled);
        Stage.Run(UntilNextTap);
        Assert.True(input.InterfaceEnabled);

        window.OnNotMe();
        Stage.Step();
        Assert.False(input.InterfaceEnabled);
    }

    [Fact]
    public void Whoever_is_somebody_else_can_type_a_name_also_after_another_look_at_the_faces()
    {
        var mia = OpenWindowWhereMiaIsKnown();
        var (window, input) = (Window, Stage.Service<InputService>());
        ChooseKnown(window, mia.Id);
        Stage.Run(UntilNextTap);
        window.OnNotMe();
        Stage.Run(UntilNextTap);
        input.Type('E');
        Stage.Step();
        new SimplePlayer(Stage, Stage.Random).Tap(window.Object.Require("Window/btn-right").Position);
        input.Type('d');
        Stage.Step();
        Assert.Equal("Ed", NameField(window).Text);
    }

    /// <summary>Turkish has an "i" with a dot and one without, each with a capital of its own.</summary>
    [Theory]
    [InlineData("Işıl", "ışıl")]
    [InlineData("İlker", "ilker")]
    [InlineData("irina", "IRINA")]
    public void An_old_name_is_known_in_small_and_in_capital_letters(string name, string typed)
    {
        Start();
        MakeWorld();
        Online.Current.World.People.Add(name, "neighbour-3", "other");
        FacebookManager.Instance.Login();
        Stage.Run(0.1f);
        TypeName(Window, typed);
        Assert.Contains(name, Question(Window), StringComparison.Ordinal);
    }

    [Fact]
    public void The_name_chosen_for_a_tournament_stands_there()
    {
        Start();
        PlayerName.SetFromCloud("Mo the First");
        FacebookManager.Instance.Login();
        Stage.Run(0.1f);
        Window.OnGo();
        Stage.Run(1);
        Assert.Equal("Mo the First", FacebookManager.Instance.MyName);
    }

    [Fact]
    public void Nobody_loses_their_progress_by_logging_in()
    {
        Start();
        Online.Switches.ForcedLogin = new Person("", "Mo", "neighbour-1");
        FacebookManager.Instance.Login();
        Stage.Run(1);
        var me = FacebookManager.Instance.MyId;
        Online.Switches.ForcedLogin = null;
        FacebookManager.Instance.Logout();
        PlayerName.SetFromCloud("Mo the First");

        // The old name means the old player, however it is written.
        FacebookManager.Instance.Login();
        Stage.Run(0.1f);
        var window = Window;
        Assert.Equal("", NameField(window).Text);
        TypeName(window, "mo");
        Assert.True(window.Object.Require("join").ActiveSelf);

        // Somebody else of that name, or of any other, is told that they begin anew.
        window.OnNotMe();
        Assert.True(window.Object.Require("anew").ActiveSelf);
        window.OnStay();
        TypeName(window, "Ada");
        Assert.True(window.Object.Require("anew").ActiveSelf);

        // One's own face needs no question.
        window.OnStay();
        ChooseKnown(window, me);
        Stage.Run(1);
        Assert.Equal(me, FacebookManager.Instance.MyId);
    }

    [Fact]
    public void A_question_shows_a_name_as_it_was_typed()
    {
        const string name = "A ## B ###";
        var known = new KnownPerson(new Person("5", name, Faces.Unknown), Level: 7);
        var expected = Words.Of("txt_joinText", "@").Replace("##", "7").Replace("@", name);
        Assert.Equal(expected, LoginQuestionText.For(known));
    }

    /// <summary>The game makes its world, with all who have played here, when it first needs a service.</summary>
    private static void MakeWorld() => _ = Online.Current.Services;

    private static InputField NameField(LogInWindow window) =>
        window.Object.Require("Window/input-name").Require<InputField>();

    private static void TypeName(LogInWindow window, string name)
    {
        NameField(window).Text = name;
        window.OnGo();
    }

    /// <summary>Taps the face of somebody who has played here.</summary>
    private static void ChooseKnown(LogInWindow window, string id) =>
        window.OnKnown(window.Object.Require("Window/known/content/" + id).Require<Button>());

    /// <summary>What the window asks before somebody goes on as a player who is known here.</summary>
    private static string Question(LogInWindow window) =>
        window.Object.Require("join/Window/txt-join").Require<TextView>().Text;

    /// <summary>Mia has played here, and has come to level 23. Somebody opens the window.</summary>
    private Person OpenWindowWhereMiaIsKnown()
    {
        Start();
        MakeWorld();
        var mia = Online.Current.World.People.Add("Mia", "neighbour-3", "other");
        var row = new Row
        {
            ["Unique_Id"] = "other",
            ["FB_Id"] = mia.Id,
            ["LastUnlockedLevel"] = 23,
        };
        Online.Send("others", services => services.Tables.Save("PL_UserProfile", row));
        Stage.Step();
        FacebookManager.Instance.Login();
        Stage.Step();
        Stage.Step();
        return mia;
    }
}
