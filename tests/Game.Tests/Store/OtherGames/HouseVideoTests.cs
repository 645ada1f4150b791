/*
 * Follows the house videos from fetching to their end, with real files in a temporary data folder.
 * The constructor replaces the stage with one that uses this folder and notes each ending in
 * outcomes. Make spawns the controller, which fetches the list and some films while the stage
 * runs; the tests then call ShowVideo and the handlers of its buttons. They check the outcome, the
 * files, the library's counts and Clock.TimeScale, which is 0 while a video holds up the game
 * below.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>The videos that advertise other games of this maker: how they are fetched, shown and left.</summary>
public sealed class HouseVideoTests : StageTest
{
    /// <summary>
    /// Each test has its own folder, since xUnit creates the class anew for every test.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory("pelloria-videos-").FullName;

    /// <summary>How the shown videos have ended: "seen" or "left".</summary>
    private readonly List<string> outcomes = [];

    public HouseVideoTests()
    {
        // The stage made by the base class does not use the folder, so it is ended and replaced
        // before anything is spawned.
        Stage.Dispose();
        Stage = new Stage(StageOptions.Test with { DataFolder = folder });
        HouseVideoController.OnAdVideoCompleted += () => outcomes.Add("seen");
        HouseVideoController.OnAdVideoFailed += () => outcomes.Add("left");
    }

    private static HouseVideoController Videos => HouseVideoController.Instance!;

    private static HouseVideoLibrary Library => Videos.Library;

    private string Files => Path.Combine(folder, "VideoAdsWSA");

    /// <summary>
    /// The default of 6 is long enough for the session's films to arrive and for the player to get
    /// ready; a test that wants to be too early passes less.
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
        // Five of the twelve videos are fetched and five showings are allowed, so the loop uses up
        // both.
        Library.LimitShows(perSession);

        HashSet<string> seen = [];
        for (var i = 0; i < perSession; i++)
        {
            Assert.True(Videos.CanShowVideo());
            Videos.ShowVideo();
            seen.Add(Videos.CurrentVideo!.GameName);
            // Runs just past the end of the clip, so that closing counts as "seen" and brings no
            // question.
            Stage.Run(ClipScript.Length + 0.5f);
            Videos.OnCloseButtonClicked();
        }

        // The set drops repeated names, so five names after five showings mean that none came
        // twice.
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

        Videos.OnCloseButtonClicked();
        // The first tap on close only asks. However long the player hesitates, the video neither
        // ends nor counts as left.
        Stage.Run(30);
        Assert.Empty(outcomes);
        Videos.OnKeepWatchingButtonClicked();
        Stage.Run(1);

        Videos.OnCloseButtonClicked();
        Videos.OnAskCloseButtonClicked();
        // Leaving sets the game's clock going again, and a video left early is not counted as
        // seen.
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
        // Showing one all the same must end at once with "left", so that whoever waits for the
        // outcome gets an answer.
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

        // CanShowVideo notices a missing file but not a damaged one. That comes out only in
        // ShowVideo, which has to report "left" and leave the game's clock running.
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
        // Only the first video is taken. Its name loses the space at the end, " go od" becomes
        // "good.mp4", and "icon" with its carriage return becomes "icon.png". The others fail by a
        // path in the file or picture, by "&" and "=" in the product, by being this game itself
        // ("com.own"), by too few fields or by an id that is no number.
        var video = Assert.Single(HouseVideo.Read(string.Join('\n', list), "com.own"));
        Assert.Equal(("Good", "good.mp4", "icon.png"), (video.GameName, video.VideoFile, video.ImageFile));
    }

    [Fact]
    public void A_new_version_brings_a_new_list()
    {
        // An older list is here, with one video.
        new HouseVideoFiles(folder).WriteText("VideoWSA.csv", "0,1\n1,Good,good,com.a.b,icon");
        // The stored list has version 0 and must give way to version 1 with its twelve videos,
        // instead of being kept because it is there.
        Make();
        Assert.Equal((1, 12), (HouseVideoList.Version, Library.Videos.Count));
    }

    [Fact]
    public void A_film_that_was_here_without_its_icon_can_be_shown_as_soon_as_that_has_come()
    {
        const string film = "BOLTANDBEAN.mp4";
        // Written before Make, so the film is already in the folder when fetching starts and only
        // its icon is missing.
        new HouseVideoFiles(folder).Write(film, [1]);
        Make();
        Assert.True(Library.Videos.Single(video => video.VideoFile == film).IsDownloaded);
    }

    public override void Dispose()
    {
        // The stage goes first, because it works with the files in the folder that is deleted
        // next.
        base.Dispose();
        DeleteFolder(folder);
    }
}
