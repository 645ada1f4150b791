/*
 * Tests the two ways in which other games are advertised: a banner that changes from game to game,
 * and videos that are fetched into a folder and played from there. Each test that needs a
 * controller calls Make, which spawns its template into the stage, then reaches it through the
 * static Instance and moves time on with Stage.Run or Stage.Step. The video tests also look into
 * the data folder, which they share with the library, and collect in outcomes what the
 * controller's events report.
 */
using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>The banner that advertises other games of this maker, one after the other.</summary>
public sealed class HouseBannerTests : StageTest
{
    private static OtherGamesBannerController Banner => OtherGamesBannerController.Instance!;

    private static string Shown => Banner.IsShown ? Banner.ShownGame!.GameName : "none";

    private static Vector3 Scale => Banner.Object.Require("MainContent").LocalScale;

    private void Make(Action<OtherGamesBannerController>? set = null)
    {
        // A size at which the banner has room; in a tall window its scale would be zero.
        Stage.View.Resize(1280, 800);
        // Spawned inactive, so that the changes made by set are in place before the banner comes
        // to life.
        var made = Templates.Load("Interface/StaticBanner")!.Spawn(active: false);
        set?.Invoke(made.Require<OtherGamesBannerController>());
        made.SetActive(true);
        Stage.Step();
    }

    private static void Show(BannerShape type = BannerShape.Square) =>
        Banner.ShowBanner(type, new BannerPlace(VerticalAlignment.Top, HorizontalAlignment.Left, new(20, 30)));

    [Fact]
    public void It_goes_from_game_to_game_in_their_order()
    {
        Make(banner => banner.Games[0].Priority = 9);
        Show();
        List<string> seen = [Shown];
        // Every four seconds bring the next game. There are four, so the fifth entry shows that
        // the first one returns.
        for (var i = 0; i < 4; i++)
        {
            Stage.Run(4);
            seen.Add(Shown);
        }

        Assert.Equal(["Pawlas", "Moonleak", "Cloud Barber", "Moth Post", "Pawlas"], seen);

        Stage.Run(1);
        Assert.Equal("banner-square-PAWLAS", Banner.Picture!.Object.Require<ImageView>().Sprite);
        // The place counts 30 down from the top, while the anchored position counts upwards, hence
        // -30.
        Assert.Equal(new Vector2(20, -30), Banner.AdViewPanel!.AnchoredPosition);
        Banner.RemoveBanner();

        // It begins with the first one again.
        Stage.Run(5);
        Show();
        Assert.Equal("Pawlas", Shown);
    }

    [Fact]
    public void Its_button_is_seen_again_if_the_banner_was_hidden_on_the_way_to_the_next_game()
    {
        Make();
        Show();
        // The next game comes after four seconds, so half a second later the change is still under
        // way. RemoveBanner cuts it off, and the next Show has to bring the button back to full
        // size.
        Stage.Run(4.5f);
        Banner.RemoveBanner();
        Stage.Run(2);
        Show();
        Stage.Step();
        Assert.Equal(Vector3.One, Banner.Picture!.PlayButton!.LocalScale);
    }

    [Fact]
    public void Games_without_a_picture_of_that_shape_or_switched_off_are_left_out()
    {
        Make(banner =>
        {
            banner.Games[0].FlatPicture = "";
            banner.Games[1].IsEnabledForAds = false;
        });
        Show(BannerShape.Flat);
        Assert.Equal("Moonleak", Shown);

        // An empty list must leave the banner hidden and not make ShowBanner fail.
        Make(banner => banner.Games.Clear());
        Show();
        Assert.Equal("none", Shown);
    }

    /// <summary>
    /// Width by height is 0.625, 1, 1.6 and 2.4. Only 1.6 has room, so there is an upper limit as
    /// well as a lower one.
    /// </summary>
    [Theory]
    [InlineData(800, 1280, 0)]
    [InlineData(800, 800, 0)]
    [InlineData(1280, 800, 1)]
    [InlineData(2400, 1000, 0)]
    public void Only_wide_windows_have_room_for_it(int width, int height, int scale)
    {
        Make();
        Show();
        Stage.View.Resize(width, height);
        Stage.Step();
        Assert.Equal(new Vector3(scale), Scale);
    }

    [Fact]
    public void It_stays_away_from_a_film_when_the_window_is_resized()
    {
        Make();
        Show();
        Banner.Room.SetFilmShown(true);
        // This size has room, as the last assertion shows, so only the film can be the reason for
        // the zero scale.
        Stage.View.Resize(1200, 800);
        Stage.Step();
        Assert.Equal(Vector3.Zero, Scale);

        Banner.Room.SetFilmShown(false);
        // No step comes before this: the end of the film must bring the banner back at once.
        Assert.Equal(Vector3.One, Scale);
    }

    [Fact]
    public void Who_has_bought_the_game_free_of_advertising_sees_none()
    {
        Make();
        Show();
        // Must take away the banner that is already open, and keep the next Show from opening
        // another.
        AdRemoval.Grant();
        Assert.Equal("none", Shown);
        Show();
        Assert.Equal("none", Shown);
    }

    [Theory]
    [InlineData("DE", "JETZT SPIELEN", "Werbung entfernen")]
    [InlineData("SK", "PLAY NOW", "Odstránenie reklám")]
    [InlineData("en", "PLAY NOW", "Remove Ads")]
    public void Its_buttons_speak_more_languages_than_the_game(string language, string play, string remove) =>
        Assert.Equal((play, remove), BannerCaptions.Of(language));
}

/// <summary>The videos that advertise other games of this maker: how they are fetched, shown and left.</summary>
public sealed class HouseVideoTests : StageTest
{
    /// <summary>
    /// xUnit makes a new instance for each test, so each has its own folder and finds no videos
    /// fetched by another.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory("pelloria-videos-").FullName;

    /// <summary>How the shown videos have ended: "seen" or "left".</summary>
    private readonly List<string> outcomes = [];

    public HouseVideoTests()
    {
        // The base class has already made a stage. It is replaced because the data folder is an
        // option given when a stage is made.
        Stage.Dispose();
        Stage = new Stage(StageOptions.Test with { DataFolder = folder });
        HouseVideoController.OnAdVideoCompleted += () => outcomes.Add("seen");
        HouseVideoController.OnAdVideoFailed += () => outcomes.Add("left");
    }

    private static HouseVideoController Videos => HouseVideoController.Instance!;

    private static HouseVideoLibrary Library => Videos.Library;

    private string Files => Path.Combine(folder, "VideoAdsWSA");

    /// <summary>
    /// Six seconds are enough for the list and files to arrive and the player to get ready; after
    /// one second no video can be shown yet.
    /// </summary>
    private void Make(float time = 6)
    {
        Templates.Load("Interface/HouseVideo")!.Spawn();
        Stage.Run(time);
    }

    [Fact]
    public void A_few_come_with_each_session_and_each_is_shown_once_before_any_returns()
    {
        const int perSession = 5;
        Make();
        Assert.Equal((1, 12), (HouseVideoList.Version, Library.Videos.Count));
        Assert.Equal(perSession, Library.DownloadCount);
        Assert.Equal(perSession, Directory.GetFiles(Files, "*.mp4").Length);
        Assert.DoesNotContain("Moth", File.ReadAllText(Path.Combine(Files, "VideoWSA.csv")));
        // The limit equals the number of rounds below, so each round may still show a video and
        // none is left afterwards.
        Library.LimitShows(perSession);

        HashSet<string> seen = [];
        for (var i = 0; i < perSession; i++)
        {
            Assert.True(Videos.CanShowVideo());
            Videos.ShowVideo();
            seen.Add(Videos.CurrentVideo!.GameName);
            // Half a second past the end, so that closing counts as "seen" and not as leaving
            // early.
            Stage.Run(ClipScript.Length + 0.5f);
            Videos.OnCloseButtonClicked();
        }

        Assert.Equal(perSession, seen.Count);
        Assert.Equal(perSession, outcomes.Count(one => one == "seen"));
        Assert.False(Videos.CanShowVideo());
    }

    [Fact]
    public void Who_leaves_early_is_asked_and_the_game_below_waits()
    {
        Make();
        Assert.True(Videos.CanShowVideo());
        Videos.ShowVideo();
        Stage.Run(4);
        Assert.Equal(0, Clock.TimeScale);

        // This only opens the question. Until it is answered no outcome may be reported, however
        // long the player waits.
        Videos.OnCloseButtonClicked();
        Stage.Run(30);
        Assert.Empty(outcomes);
        Videos.OnKeepWatchingButtonClicked();
        Stage.Run(1);

        Videos.OnCloseButtonClicked();
        Videos.OnAskCloseButtonClicked();
        // Leaving lets the game's time run again and does not count the video as seen.
        Assert.Equal((1, 0), (Clock.TimeScale, Library.SeenCount));
        Assert.Equal(["left"], outcomes);
    }

    /// <summary>
    /// The video player is hidden while it gets ready: a film would run unseen, and nobody would hear of its end.
    /// </summary>
    [Fact]
    public void None_is_offered_before_the_player_is_ready()
    {
        Make(time: 1);
        Assert.False(Videos.CanShowVideo());
        // Asked for in spite of the refusal: whoever waits for an outcome must still get one, here
        // "left".
        Videos.ShowVideo();
        Assert.Equal((false, "left"), (Videos.IsVideoShown, outcomes.Single()));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_damaged_or_missing_file_is_no_video(bool isFileThere)
    {
        Make();
        foreach (var file in Directory.GetFiles(Files, "*.mp4"))
            if (isFileThere)
                File.WriteAllText(file, "nonsense");
            else
                File.Delete(file);

        // Only the presence of the files is checked here, so damaged ones are still offered. The
        // damage shows when the video is opened, and then too the game must not stay frozen.
        Assert.Equal(isFileThere, Videos.CanShowVideo());
        Videos.ShowVideo();
        Assert.Equal((1f, "left"), (Clock.TimeScale, outcomes.Single()));
    }

    /// <summary>
    /// tools/GamePictures copies the clips to where the videos are fetched from. It must run after each change.
    /// </summary>
    [Fact]
    public void The_videos_to_be_fetched_are_the_clips() =>
        Assert.All(ClipFilm.Names, name =>
            Assert.Equal(
                File.ReadAllText(ContentFolder.At($"clips/{name}.txt")),
                File.ReadAllText(ContentFolder.At($"online/objects/windowsvideoads/video/{name}.mp4"))
            )
        );

    [Fact]
    public void Only_plain_names_are_taken_from_a_list()
    {
        // The first line gives version and count. Each other one: id, name, file, product, picture.
        string[] list =
        [
            "3,9",
            "1,Good , go od,com.a.b,icon\r",
            "2,Up,../../up,com.a.c,icon",
            "3,Icon,ok,com.a.c,..\\x",
            "4,Shop,ok,com.a&x=1,icon",
            "5,Own,ok,com.own,icon",
            "x,y",
            "",
            "6,short,a",
            "seven,a,b,c,d",
            "",
        ];
        // Dropped are paths in the file or picture name, a product with "&" and "=", the game's
        // own product, lines with too few fields and an id that is no number.
        var video = Assert.Single(HouseVideo.Read(string.Join('\n', list), "com.own"));
        // Blanks and the carriage return are gone before the extension is added: "go od" gives
        // good.mp4.
        Assert.Equal(("Good", "good.mp4", "icon.png"), (video.GameName, video.VideoFile, video.ImageFile));
    }

    [Fact]
    public void A_new_version_brings_a_new_list()
    {
        // An older list is here, with one video.
        new HouseVideoFiles(folder).WriteText("VideoWSA.csv", "0,1\n1,Good,good,com.a.b,icon");
        Make();
        // The list on disk has version 0, so its single video must give way to the twelve of
        // version 1.
        Assert.Equal((1, 12), (HouseVideoList.Version, Library.Videos.Count));
    }

    [Fact]
    public void A_film_that_was_here_without_its_icon_can_be_shown_as_soon_as_that_has_come()
    {
        const string film = "BOLTANDBEAN.mp4";
        // Written before Make, so that the library finds the film but no icon when it starts. One
        // byte will do, as the content is not examined for IsDownloaded.
        new HouseVideoFiles(folder).Write(film, [1]);
        Make();
        Assert.True(Library.Videos.Single(video => video.VideoFile == film).IsDownloaded);
    }

    public override void Dispose()
    {
        // The stage goes first, as it works with files in the folder that is deleted next.
        base.Dispose();
        DeleteFolder(folder);
    }
}
