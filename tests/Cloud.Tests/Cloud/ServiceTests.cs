/*
 * Tries out the services around the game: purchases and receipts, the login window, sharing,
 * analytics, letters and remote values. A test with a window asks for something, steps the stage
 * until ServiceWindow.Newest holds that window, answers through its handlers or by taps, and runs
 * the stage again for the result. Purchase tests go through Store, which writes each outcome to
 * told. After a Restart they call Products, which listens to the service now in use before it asks
 * for anything.
 */
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

public sealed class ServiceTests : ProfileTest
{
    private const string Coins = "com.talmesh.pelloria.coins1",
        NoAds = "com.talmesh.pelloria.removeads";

    /// <summary>
    /// Outcomes in the order they came, as "bought coins1 &lt;order&gt; True" or "coins1
    /// UserCancelled". Tests split these lines at spaces, so the order has to stay the third word.
    /// </summary>
    private readonly List<string> told = [];

    private IPurchases Store
    {
        // Handlers are added once for each service: a Restart can bring another one, which the
        // comparison with listened notices. Without it every reading would add them again, and one
        // purchase would be told twice.
        get
        {
            var store = Online.Current.Services.Purchases;
            if (listened != store)
            {
                store.Bought += one =>
                    told.Add($"bought {one.Product.Split('.')[^1]} {one.Order} {IsGenuine(one.Receipt)}");
                store.Failed += (product, reason) => told.Add($"{product.Split('.')[^1]} {reason}");
                listened = store;
            }

            return store;
        }
    }

    private IPurchases? listened;

    private static bool IsGenuine(string receipt) => Receipts.Verify(receipt, Receipts.PublicKey) is not null;

    private IReadOnlyList<Product> Products()
    {
        IReadOnlyList<Product>? found = null;
        // Read only for its effect: the handlers must be in place before the products are asked
        // for, as that also brings back purchases not yet finished.
        _ = Store;
        Online.Ask("products", services => services.Purchases.Products(), answer => found = answer.Value);
        // The answer arrives while the stage runs; without this, found would still be null.
        Stage.Run(0.1f);
        return found!;
    }

    [Fact]
    public void What_is_bought_comes_again_until_it_is_granted()
    {
        Store.Buy(Coins);
        Stage.Step();
        var till = (TillWindow)ServiceWindow.Newest!;
        Assert.Contains("$1.99", till.Object.Require("Window/btn-pay/label").Require<TextView>().Text);
        till.OnPay();
        Stage.Step();
        var first = told.Single();
        Assert.EndsWith("True", first);
        told.Clear();
        Restart();
        Products();
        // The whole line is compared, so the purchase comes back with the same order and a genuine
        // receipt.
        Assert.Equal([first], told);
        Products();
        // The list was not cleared before this second request, so one line means that a purchase
        // comes again once per start and not with every request.
        Assert.Single(told);
        // The third word of "bought coins1 <order> True" is the order. Once it is finished, the
        // next start brings nothing.
        Store.Finish(first.Split(' ')[2]);
        told.Clear();
        Restart();
        Products();
        Assert.Empty(told);
    }

    [Fact]
    public void An_impatient_click_does_not_pay_at_a_till_that_has_only_just_been_seen()
    {
        Store.Buy(Coins);
        Stage.Step();
        // A slow machine needs that long to make it.
        Stage.PassRealTime(0.8);
        Stage.Step();
        var player = new SimplePlayer(Stage, Stage.Random);
        var pay = ServiceWindow.Newest!.Object.Require("Window/btn-pay");
        player.Tap(pay.Position);
        // The tap was ignored: the 0.8 seconds passed before the window was first seen, and they
        // do not count towards its waiting time.
        Assert.NotNull(ServiceWindow.Newest);
        // Now it has been in view for more than half a second, and the same tap pays.
        Stage.Run(0.6f);
        player.Tap(pay.Position);
        Stage.Step();
        Assert.Null(ServiceWindow.Newest);
    }

    /// <summary>
    /// A second click must reach nothing below, and the next window may hold the game's time already.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_answered_window_stops_clicks_until_it_has_faded(bool isFollowed)
    {
        Store.Buy(Coins);
        Stage.Run(1);
        var till = (TillWindow)ServiceWindow.Newest!;
        // Both are kept here because Newest is null as soon as the till is answered, while its
        // object is still fading.
        var (window, pay) = (till.Object, till.Object.Require("Window/btn-pay"));
        var player = new SimplePlayer(Stage, Stage.Random);
        player.Tap(pay.Position);
        // Answered, but not yet gone: the object still exists, and the game's time is already
        // running again.
        Assert.True(ServiceWindow.Newest == null && window != null && Clock.Scale > 0);
        player.Tap(pay.Position);
        // The second tap fell on the fading window and bought nothing more.
        Assert.Single(told);
        // Opens the next till while the first still fades, so the fading must end although another
        // window has come.
        if (isFollowed)
            Store.Buy(NoAds);
        Stage.Run(0.4f);
        // The variable is never assigned again; a destroyed object compares equal to null.
        Assert.True(window == null);
        Assert.Equal(isFollowed, ServiceWindow.Newest != null);
    }

    [Fact]
    public void Purchases_end_in_exactly_one_way()
    {
        Store.Buy(Coins);
        Stage.Step();
        ServiceWindow.Newest!.OnClose();
        // A product the store does not have fails by itself, with no till to answer.
        Store.Buy("com.talmesh.pelloria.nothing");
        // While this switch is set, a purchase ends that way without anybody at the till. This one
        // stays open and tells nothing, so coins1 has only its cancellation in the list below.
        Online.Switches.PurchaseEnds = PurchaseEnd.Later;
        Store.Buy(Coins);
        Stage.Step();
        Online.Switches.PurchaseEnds = PurchaseEnd.Bought;
        Stage.Step();
        Store.Buy(NoAds);
        Stage.Step();
        // Removing ads is bought already, so a second purchase ends as a duplicate.
        Store.Buy(NoAds);
        Stage.Step();
        // Cutting at " GPA" takes order and receipt check off the "bought" lines, since orders
        // differ from run to run; failures have no such part and stay whole.
        Assert.Equal(
            [
                "coins1 UserCancelled",
                "nothing ProductUnavailable",
                "bought removeads",
                "removeads DuplicateTransaction",
            ],
            told.Select(one => one.Split(" GPA")[0])
        );
        Assert.True(IsGenuine(Products().Single(one => one.Id == NoAds).Receipt!));
        told.Clear();
        Restart();
        Products();
        // The start brings both unfinished purchases, among them the coins that were put off. They
        // are sorted because their order does not matter here.
        Assert.Equal(["bought coins1", "bought removeads"], told.Select(one => one.Split(" GPA")[0]).Order());
    }

    [Fact]
    public void A_receipt_that_was_changed_or_made_elsewhere_is_not_genuine()
    {
        var receipt = Receipts.Write(
            new StoreOrder
            {
                Id = "1",
                Product = Coins,
                Token = "t",
            },
            "game"
        );
        Assert.True(IsGenuine(receipt));
        // In turn: another product under the same signature, nothing at all, an object without
        // fields, a receipt that lacks its last nine characters, and a payload with nothing to
        // vouch for it.
        foreach (
            var bad in new[] { receipt.Replace("coins1", "coins6"), "", "{}", receipt[..^9], "{\"Payload\":\"{}\"}" }
        )
            Assert.False(IsGenuine(bad));
    }

    [Fact]
    public void A_new_name_is_one_plain_line()
    {
        Start();
        FacebookManager.Instance.Login();
        for (var i = 0; i < 3; i++)
            Stage.Step();
        var window = (LogInWindow)ServiceWindow.Newest!;
        var field = window.Object.Require("Window/input-name").Require<InputField>();
        Stage.Run(1);
        // Enter on an empty field must neither close the window nor take the focus away.
        Stage.Service<InputService>().Type('\r');
        Stage.Step();
        Assert.NotNull(ServiceWindow.Newest);
        Assert.True(field.IsFocused);
        // Holds all that must go: blanks at the edges, a bracket that could begin a tag, a line
        // break, and more than the 16 letters allowed.
        field.Text = "  <b>Mo\nthe very first one of all  ";
        window.OnGo();
        Stage.Run(0.2f);
        Assert.True(FacebookManager.Instance.IsLoggedIn());
        var name = FacebookManager.Instance.MyName;
        Assert.True(name.Length is > 2 and <= 16 && !name.Contains('<') && !name.Contains('\n'), name);
        Assert.All(FacebookManager.Instance.MyId, letter => Assert.True(char.IsAsciiDigit(letter)));
        // The login outlasts a start, with the name as it was cleaned and not as it was typed.
        Restart();
        Assert.Equal(name, FacebookManager.Instance.MyName);
        var id = FacebookManager.Instance.MyId;
        FacebookManager.Instance.Logout();
        // The next login must know whether it is somebody else.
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
        // Letter and back key arrive in the same step. The key only leaves the field, so the
        // letter stays and the window too; the second one closes it.
        input.Back();
        Stage.Step();
        Assert.Equal(window, ServiceWindow.Newest);
        Assert.Equal("M", window.Object.Require("Window/input-name").Require<InputField>().Text);
        input.Back();
        Stage.Step();
        Assert.Null(ServiceWindow.Newest);
    }

    [Fact]
    public void It_fits_the_screen_also_when_that_is_turned_meanwhile()
    {
        Start();
        FacebookManager.Instance.Login();
        var widths = new List<float>();
        // The first size comes again at the end, so the frame must be measured anew each time:
        // 1096, then 560, then 1096 once more.
        foreach (var (width, height) in new[] { (1280, 720), (640, 1136), (1280, 720) })
        {
            Stage.View.Resize(width, height);
            for (var i = 0; i < 3; i++)
                Stage.Step();
            widths.Add(ServiceWindow.Newest!.Object.Require("Window/frame").Rect!.Size.X);
        }

        Assert.Equal([1096, 560, 1096], widths);
    }

    [Fact]
    public void Being_somebody_who_has_played_here_is_asked_about_first()
    {
        Start();
        _ = Online.Current.Services;
        var mia = Online.Current.World.People.Add("Mia", "neighbour-3", "other");
        // The row belongs to Mia through FB_Id; its level 23 is what the question has to mention.
        Online.Ask("others", services => services.Tables.Save(
                "PL_UserProfile",
                new Row
                {
                    ["Unique_Id"] = "other",
                    ["FB_Id"] = mia.Id,
                    ["LastUnlockedLevel"] = 23,
                }
            ));
        Stage.Step();
        FacebookManager.Instance.Login();
        Stage.Step();
        Stage.Step();
        var window = (LogInWindow)ServiceWindow.Newest!;
        window.OnKnown(window.Object.Require("Window/known/content/" + mia.Id).Require<Button>());
        var question = window.Object.Require("join/Window/txt-join").Require<TextView>().Text;
        Assert.True(question.Contains("Mia") && question.Contains("23"), question);
        // With the question open, closing takes away only the question; the login window remains
        // and the face can be chosen again.
        window.OnClose();
        Assert.NotNull(ServiceWindow.Newest);
        Stage.Run(1);
        window.OnKnown(window.Object.Require("Window/known/content/" + mia.Id).Require<Button>());
        Stage.Step();
        // The second click of a double-click on the face is no answer.
        Assert.False(Stage.Service<InputService>().InterfaceEnabled);
        Stage.Run(0.6f);
        Assert.True(Stage.Service<InputService>().InterfaceEnabled);
        // Whoever is somebody else can type their name, and after another look at the faces, too; but a second click is
        // no answer.
        window.OnNotMe();
        Stage.Step();
        Assert.False(Stage.Service<InputService>().InterfaceEnabled);
        Stage.Run(0.6f);
        // Typed without a tap on the field, so the answer "not me" must have given it the focus.
        Stage.Service<InputService>().Type('E');
        Stage.Step();
        // Turning to other faces must not cost the field its focus: the "d" has to follow the "E".
        new SimplePlayer(Stage, Stage.Random).Tap(window.Object.Require("Window/btn-right").Position);
        Stage.Service<InputService>().Type('d');
        Stage.Step();
        Assert.Equal("Ed", window.Object.Require("Window/input-name").Require<InputField>().Text);
        window.OnKnown(window.Object.Require("Window/known/content/" + mia.Id).Require<Button>());
        // The face decides, not the "Ed" left in the field: the login takes Mia's id and name.
        window.OnMe();
        Stage.Run(0.2f);
        Assert.Equal(mia.Id, FacebookManager.Instance.MyId);
        Assert.Equal("Mia", FacebookManager.Instance.MyName);
    }

    /// <summary>Turkish has an "i" with a dot and one without, each with a capital of its own.</summary>
    [Theory]
    [InlineData("Işıl", "ışıl")]
    [InlineData("İlker", "ilker")]
    [InlineData("irina", "IRINA")]
    public void An_old_name_is_known_in_small_and_in_capital_letters(string name, string typed)
    {
        Start();
        _ = Online.Current.Services;
        Online.Current.World.People.Add(name, "neighbour-3", "other");
        FacebookManager.Instance.Login();
        Stage.Run(0.1f);
        var window = (LogInWindow)ServiceWindow.Newest!;
        window.Object.Require("Window/input-name").Require<InputField>().Text = typed;
        window.OnGo();
        // The question must show the name as it was first written, so for "IRINA" it says "irina";
        // hence the ordinal comparison.
        Assert.Contains(
            name,
            window.Object.Require("join/Window/txt-join").Require<TextView>().Text,
            StringComparison.Ordinal
        );
    }

    [Fact]
    public void The_name_chosen_for_a_tournament_stands_there()
    {
        Start();
        UserProfile.Instance.SetUserName("Mo the First");
        FacebookManager.Instance.Login();
        Stage.Run(0.1f);
        ((LogInWindow)ServiceWindow.Newest!).OnGo();
        Stage.Run(1);
        Assert.Equal("Mo the First", FacebookManager.Instance.MyName);
    }

    [Fact]
    public void Nobody_loses_a_road_by_logging_in()
    {
        Start();
        // With a person set here the login needs no window; set back to null further down, it
        // opens one again.
        Online.Switches.LogsInAs = new Person("", "Mo", "neighbour-1");
        FacebookManager.Instance.Login();
        Stage.Run(1);
        var me = FacebookManager.Instance.MyId;
        Online.Switches.LogsInAs = null;
        // Logging out keeps the id, so the window knows that somebody has a road here which could
        // be lost.
        FacebookManager.Instance.Logout();
        UserProfile.Instance.SetUserName("Mo the First");

        // The old name means the old player, however it is written; one's own face needs no question.
        var window = Ask("mo");
        Assert.True(window.Object.Require("join").ActiveSelf);
        // Somebody else of that name, or of any other, is told that a new road begins.
        window.OnNotMe();
        Assert.True(window.Object.Require("anew").ActiveSelf);
        // Goes back from the warning to the window, so that another name can be tried in it.
        window.OnStay();
        Write(window, "Ada");
        Assert.True(window.Object.Require("anew").ActiveSelf);
        window.OnStay();
        // Nothing more is answered after this: one's own face logs in at once, without the
        // question that a name brings.
        window.OnKnown(window.Object.Require("Window/known/content/" + me).Require<Button>());
        Stage.Run(1);
        Assert.Equal(me, FacebookManager.Instance.MyId);

        LogInWindow Ask(string name)
        {
            FacebookManager.Instance.Login();
            Stage.Run(0.1f);
            var opened = (LogInWindow)ServiceWindow.Newest!;
            // The name set for the tournament is not offered here, since somebody has logged in on
            // this device before.
            Assert.Equal("", opened.Object.Require("Window/input-name").Require<InputField>().Text);
            Write(opened, name);
            return opened;
        }

        static void Write(LogInWindow opened, string name)
        {
            opened.Object.Require("Window/input-name").Require<InputField>().Text = name;
            opened.OnGo();
        }
    }

    [Fact]
    public void Shared_cards_lie_in_the_outbox()
    {
        var ended = new List<bool>();
        FacebookManager.Instance.ShareMessage(
            "Level 3",
            "Three stars",
            "https://game.example",
            "folder/daily_reward_banner_7.jpg",
            ended.Add
        );
        // Asked for while the first card still waits for its answer, so its window comes only
        // after that one is closed.
        FacebookManager.Instance.ShareMessage("Level 4", "No stars", "", "nothing", ended.Add);
        Stage.Run(0.1f);
        ServiceWindow.Newest!.OnClose();
        Stage.Run(0.1f);
        ((ShareWindow)ServiceWindow.Newest!).OnShare();
        Stage.Run(0.1f);
        // The closed card reports false and the shared one true, each to its own callback and in
        // the order of asking.
        Assert.Equal([false, true], ended);
        // Only the second card was shared, so there is one picture and one text. It named a
        // picture that does not exist and had no link, and was written all the same.
        var files = Directory.GetFiles(PathOf("outbox")).Select(Path.GetExtension).Order();
        Assert.Equal([".svg", ".txt"], files);
    }

    [Fact]
    public void Nothing_is_measured_before_the_player_has_agreed()
    {
        // The terms alone are not enough.
        ConsentController.Consent = new ConsentData { HasAcceptedTerms = true };
        Analytics.Instance.LogScreen("early");
        Stage.Run(1);
        // Real time, because running the stage would not give a write on another thread the chance
        // to show up.
        Thread.Sleep(300);
        Assert.False(File.Exists(PathOf("events.log")));
        Settings.SetInt(ConsentController.AgreedToAllKey, 1);
        Analytics.Instance.LogScreen("late");
        // Ends the stage before the file is read, so that what was logged has been written out.
        // "Screen early" was held back until the agreement and not dropped, so it comes first.
        Stage.Dispose();
        Assert.Equal(
            ["Screen early", "Screen late"],
            File.ReadAllLines(PathOf("events.log"))
                .Select(line => System.Text.Json.JsonDocument.Parse(line).RootElement.GetProperty("name").GetString())
        );
        // The test goes on to its clean-up with a usable stage instead of the disposed one.
        Stage = new Stage(StageOptions.Test);
    }

    [Fact]
    public void A_letter_is_noticed_opened_and_its_link_followed_once()
    {
        WriteLetter();
        Stage.Find("LetterNotice")!.Require<LetterNotice>().OnOpen();
        Stage.Step();
        ((LetterWindow)ServiceWindow.Newest!).OnLink();
        Stage.Run(0.2f);
        Row? row = null;
        Online.Ask(
            "account",
            services => services.Tables.Load("PL_Useremaildata", new Row { ["Email_Id"] = "mo@example.org" }),
            answer => row = answer.Value
        );
        Stage.Step();
        // The row began with 0, so the link in the letter has changed it.
        Assert.Equal(1, row!.Number("Verified"));
    }

    /// <summary>
    /// Leaves an account that is not verified and a letter on its way to it. The row is saved
    /// first, so that the address is known when the mail request names it.
    /// </summary>
    private void WriteLetter()
    {
        Start();
        Online.Ask("account", services => services.Tables.Save(
                "PL_Useremaildata",
                new Row
                {
                    ["Email_Id"] = "mo@example.org",
                    ["Verified"] = 0,
                    ["Unique_Id"] = "me",
                }
            ));
        Stage.Step();
        string? reply = null;
        Online.Ask(
            "post",
            services => services.Web.Post(WebHost.Mail, "/aws/mail/email.php", [new("mailid", "mo@example.org")]),
            answer => reply = answer.Value,
            RequestTimeout.Web
        );
        Stage.Run(0.2f);
        Assert.Equal("true", reply);
    }

    [Fact]
    public void Tuned_values_go_over_the_built_in_ones()
    {
        var remote = FirebaseController.Instance.Config;
        // "many" is no number, so the combo level keeps its built-in 6, and the unknown key is
        // passed over; neither keeps the other values from being taken.
        remote.Take(
            new Dictionary<string, string>
            {
                ["power_combo_per_session"] = "7",
                ["power_combo_cap_level"] = "many",
                ["RemainingObjectHighLightEnable"] = "false",
                ["unknown"] = "1",
            }
        );
        Assert.Equal(7, remote.CombosPerSession);
        Assert.Equal(6, remote.FirstComboLevel);
        Assert.False(remote.AreGoalHintsOn);
        // Nothing is asserted after this: the fetch only has to get through a step without
        // throwing.
        remote.Fetch();
        Stage.Step();
    }
}
