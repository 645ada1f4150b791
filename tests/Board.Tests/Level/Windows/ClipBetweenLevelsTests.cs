/*
 * Plays levels to their end and checks whether a clip comes before the next window, and that the
 * way on is not disturbed by it. Whether one was shown is read from the history of the online
 * service. Where only the count matters, PrepareClip settles the result in advance; where the clip
 * itself is examined, the forced result is set to null, so that a ClipScreen opens and has to be
 * closed. ClipFrequency can make the next clip due at once, without playing the levels before it.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level.Windows;

/// <summary>Some levels are followed by an advertising clip, which leads on as if there had been none.</summary>
public sealed class ClipBetweenLevelsTests : WindowPlayTest
{
    /// <summary>
    /// The history keeps growing during a test, so a single clip shows as a difference between two
    /// counts.
    /// </summary>
    private static int ClipsBetweenLevels =>
        Online.Current.History.Count(line => line.StartsWith("show clip between levels", StringComparison.Ordinal));

    /// <summary>The makers have a list of levels after which new players see a clip: 3 and 5.</summary>
    [Theory]
    [InlineData(3, "btn-next", 1)]
    [InlineData(4, "btn-next", 0)]
    [InlineData(3, "btn-close", 1)]
    [InlineData(4, "btn-close", 0)]
    public void Early_on_some_levels_are_followed_by_a_clip(int level, string button, int clips)
    {
        OpenMap(level);
        PrepareClip(isWatched: false);
        StartLevel();
        Win(stars: 1, score: 100);
        Tap(button);
        Until(() => Top != ScreenNames.LevelComplete, 3);
        Stage.Run(1);
        Assert.Equal(clips, ClipsBetweenLevels);
    }

    [Fact]
    public void Far_on_the_road_every_third_level_is_followed_by_a_clip_and_so_is_the_first_of_a_later_session()
    {
        OpenMap(60);
        PrepareClip(isWatched: false);
        // The third win brings the clip and the count starts again, so the fourth brings none.
        Assert.Equal("- - clip -", ClipsAfterFourLevels());
        for (var session = 2; session <= 4; session++)
        {
            StartAgain();
            PrepareClip(isWatched: false);
            UserProfile.SetCurrentLevel(UserProfile.LastUnlockedLevel);
            // The first win of a later session brings a clip, and the next follows three wins
            // after it, which is the fourth.
            Assert.Equal("clip - - clip", ClipsAfterFourLevels());
        }

        string ClipsAfterFourLevels()
        {
            List<string> ends = [];
            // Four levels are one more than the distance between clips, so the row also shows how
            // the count goes on after a clip.
            for (var level = 0; level < 4; level++)
            {
                var before = ClipsBetweenLevels;
                StartLevel();
                Win(stars: 1, score: 100);
                Tap("btn-next");
                // The button leads straight to the window of the next level, from which the next
                // round starts.
                Until(() => Top == ScreenNames.BoostScreen, 5);
                Stage.Run(0.5f);
                ends.Add(ClipsBetweenLevels > before ? "clip" : "-");
            }

            return string.Join(' ', ends);
        }
    }

    [Fact]
    public void A_player_whom_a_clip_has_rescued_sees_no_other_one_after_the_win()
    {
        OpenMap(60);
        PrepareClip(isWatched: true);
        // A clip is now due after the win in any case, so its absence can only come from the
        // rescue.
        ClipFrequency.SetNextForced(true);
        StartLevel();
        Lose();
        Tap("btn-watch");
        Stage.Run(6);
        Win(stars: 1, score: 100);
        Tap("btn-next");
        Until(() => Top == ScreenNames.BoostScreen, 5);
        Stage.Run(0.5f);
        Assert.Equal(0, ClipsBetweenLevels);
        // The forced clip is dropped, not put off until the next level.
        Assert.False(ClipFrequency.IsNextForced);
    }

    [Fact]
    public void Behind_a_clip_the_way_goes_on_as_without()
    {
        OpenMap(3);
        PrepareClip(isWatched: false);
        Online.Switches.ForcedClipResult = null;
        StartLevel();
        Win(stars: 1, score: 100);
        Tap("btn-next");
        Until(() => ServiceWindow.Newest != null, 5);

        // Whoever wants to close the clip too early is shown how long they have to wait.
        Stage.Run(ClipScreen.ClosableAfter - 1);
        // One second too early the call leaves the clip open and only shows the badge.
        ServiceWindow.Newest!.OnClose();
        Assert.True(ServiceWindow.Newest!.Object.Require("badge").ActiveSelf);
        // This passes the moment at which closing is allowed, and the badge has to go by itself.
        Stage.Run(2);
        Assert.False(ServiceWindow.Newest!.Object.Require("badge").ActiveSelf);
        ServiceWindow.Newest!.OnClose();
        Until(() => Top == ScreenNames.BoostScreen && InputController.IsInputEnabled, 10);
        Assert.Equal(ScreenNames.BoostScreen, Top);
        Assert.Equal(4, UserProfile.CurrentLevel);
        Assert.True(InputController.IsInputEnabled);
    }

    /// <summary>
    /// If both were open, a tap that was meant for the next window could hit the clip, and one for the clip that
    /// window.
    /// </summary>
    [Theory]
    [InlineData(true, "btn-next")]
    [InlineData(false, "btn-replay")]
    public void A_clip_is_seen_and_heard_alone_and_only_then_the_next_window_opens(bool isWon, string button)
    {
        OpenMap(60);
        PrepareClip(isWatched: false);
        Online.Switches.ForcedClipResult = null;
        ClipFrequency.SetNextForced(true);
        StartLevel();
        if (isWon)
            Win(stars: 1, score: 100);
        else
            Screen.Loss.GiveUp(delay: 0);
        Until(() => Top == (isWon ? ScreenNames.LevelComplete : ScreenNames.LevelFail));
        // The sounds are collected while the result window is open, because the later check needs
        // them after it has gone.
        var result = Window.GetAllInChildren<SoundSource>();
        Assert.Contains(result, source => source.IsPlaying);
        Tap(button);
        Until(() => ServiceWindow.Newest != null, 2);
        Stage.Run(ClipScreen.ClosableAfter + 1);
        // During the clip the map is on top: the result window has closed and the next one has not
        // opened.
        Assert.Equal(ScreenNames.Map, Top);
        // Whatever still plays must belong to the clip, which is found among the parents of each
        // source.
        Assert.All(Stage.Root.GetAllInChildren<SoundSource>().Where(source => source.IsPlaying), source =>
            Assert.NotNull(source.Object.GetInParents<ClipScreen>())
        );
        ServiceWindow.Newest!.OnClose();
        Until(() => Top == ScreenNames.BoostScreen, 0.1f);
        Assert.DoesNotContain(result, source => source.IsPlaying);
        Stage.Run(0.4f);
        // The new window is visible before it takes input, which must come on within the following
        // 0.2 seconds.
        Assert.False(InputController.IsInputEnabled);
        Until(() => InputController.IsInputEnabled, 0.2f);
    }
}
