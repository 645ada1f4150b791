/*
 * Checks both directions of the talk between the game and the telephone's package. For calls to
 * the package, PhoneSystem.CallPackage is replaced by a function that writes down each method with
 * its arguments and gives a prepared answer; the list is then compared as a whole, so names, order
 * of calls and order of arguments all count. For calls from the package, the methods of
 * PhoneSignals are called directly, and the tests watch the events or the release of memory that
 * follow.
 */
using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Services;

/// <summary>
/// The edition for telephones talks to a package of the system, by names that the package has given.
/// </summary>
public sealed class TelephoneEditionTests : StageTest
{
    [Fact]
    public void The_package_for_telephones_is_asked_by_its_own_names()
    {
        List<string> calls = [];
        PhoneSystem.CallPackage = (method, arguments) =>
        {
            // The activity is handed out before anything is written down. It shows up as "now"
            // among the arguments, and never as a call of its own.
            if (method == "currentActivity")
                return "now";
            calls.Add($"{method}({string.Join(", ", arguments)})");
            // The answers differ in type, as number, truth value or text. getTimeZone falls to the
            // last case, and its null has to arrive in the game as an empty text.
            return method switch
            {
                "getOsVersion" => 33,
                "isAppInstalled" => true,
                "getDeviceWidth" => "1080",
                "getDeviceHeight" => "2400",
                "getDeviceDpi" => "440",
                "GetSharedPreference" => "7",
                _ => null,
            };
        };

        Assert.Equal((33, ""), (PhoneSystem.SystemVersion, PhoneSystem.TimeZone));
        Assert.True(PhoneSystem.IsInstalled("com.x"));
        Assert.Equal(
            ("1080", "2400", "440"),
            (PhoneSystem.ScreenWidth, PhoneSystem.ScreenHeight, PhoneSystem.ScreenDensity)
        );
        // The kind Integer goes out as 1, yet the value comes back as the text "7".
        Assert.Equal("7", PhoneSystem.ReadSharedValue("visits", SharedValueKind.Integer));
        // Without a length and a place the package gets 2 and 0; Long and BottomCenter become 1
        // and 8.
        PhoneSystem.ShowToast("Hi");
        PhoneSystem.ShowToast("Hi", ToastLength.Long, ToastPlace.BottomCenter);
        // The number of button texts picks the package's method, one for a single button and
        // another for three. The flag for the back key moves behind the texts.
        PhoneSystem.ShowMessage("t", "m", closesWithBackKey: true, "yes");
        PhoneSystem.ShowMessage("t", "m", closesWithBackKey: false, "yes", "no", "later");
        PhoneSystem.AskForRating("https://page");
        PhoneSystem.ShareText("Won!");
        PhoneSystem.SharePicture("/won.png");
        PhoneSystem.ShareLink("https://page");
        Assert.Equal(
            [
                "getOsVersion()",
                "getTimeZone()",
                "isAppInstalled(com.x)",
                "getDeviceWidth(now)",
                "getDeviceHeight(now)",
                "getDeviceDpi(now)",
                "GetSharedPreference(now, visits, 1)",
                "showToast(now, Hi, 2, 0)",
                "showToast(now, Hi, 1, 8)",
                "showSingleButtonNativePopup(now, t, m, yes, True)",
                "showTripleButtonNativePopup(now, t, m, yes, no, later, False)",
                "showRateUs(https://page, now)",
                "twitterShareIntent(now, Won!)",
                "ShareImageOnFacebook(now, /won.png)",
                "sharingLinkOnFacebook(now, https://page)",
            ],
            calls
        );
    }

    [Fact]
    public void A_button_of_the_package_recommends_the_games_page()
    {
        List<string> calls = [];
        const string activity = "now";
        PhoneSystem.CallPackage = (method, arguments) =>
        {
            if (method == "currentActivity")
                return activity;
            // The activity is left out of the notes, so "onCreated()" stands without arguments.
            // The pattern needs a constant, which is why activity is one.
            calls.Add($"{method}({string.Join(", ", arguments.Where(one => one is not activity))})");
            return method == "liked";
        };
        // Show accounts for the calls up to GooglePlusOneButtonShown, IsPressed for "liked", and
        // Hide for the last two.
        new RecommendButton("https://page") { TextStyle = 2, ButtonSize = 3 }.Show(new Vector2(10, 20));
        Assert.True(RecommendButton.IsPressed);
        RecommendButton.Hide();
        Assert.Equal(
            [
                "initialize(https://page, False)",
                "onCreated()",
                "onStarted()",
                "onResumed()",
                "GooglePlusOneButtonShown(10, 20, 2, 3)",
                "liked()",
                "onStopped()",
                "removePlus()",
            ],
            calls
        );
    }

    [Fact]
    public void The_game_hears_which_button_was_pressed_and_what_the_package_says_with_it()
    {
        List<string> heard = [];
        // The event gives the button as a number: 0 for positive, 1 for negative, 2 for neutral. A
        // recommendation has an event of its own, which carries only the text.
        PhoneSignals.MessageAnswered += (button, text) => heard.Add($"{button} {text}");
        PhoneSignals.GameRecommended += heard.Add;
        var signals = new SceneObject("signals").Add<PhoneSignals>();
        signals.onPositiveButtonClicked("yes");
        signals.onNegativeButtonClicked("no");
        signals.onNeutralButtonClicked("later");
        signals.OnPlusOneButtonClicked("liked");
        Assert.Equal(["0 yes", "1 no", "2 later", "liked"], heard);
    }

    [Theory]
    // Memory begins to be short.
    [InlineData("5", 0)]
    // It is low, and then critically low.
    [InlineData("10", 1)]
    [InlineData("15", 1)]
    // The game is not on the screen.
    [InlineData("80", 0)]
    public void A_telephone_gets_memory_back_when_it_is_short(string need, int releases)
    {
        // Counts releases instead of making them. The need comes as text, and a higher number is
        // not always more urgent: 80 releases nothing, while 10 and 15 release once each.
        var count = 0;
        SpareMemory.GiveBack = () => count++;
        new SceneObject("signals").Add<PhoneSignals>().OnTrimMemory(need);
        Assert.Equal(releases, count);
    }
}
