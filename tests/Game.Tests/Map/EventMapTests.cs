using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Map;

/// <summary>
/// A tournament over five levels of its own: how it ends, and how it begins again. The player is never left on a shut
/// map.
/// </summary>
public sealed class EventMapTests : WindowPlayTest
{
    private static MapController Map => MapController.Instance!;

    private static SceneObject Button(int level) => Map.LevelButtonRoot!.Require($"Level-{level}");

    private void ShowEvent(int reached, bool isWon = false, double timeLeft = 3600, int levels = 5)
    {
        var type = levels == 5 ? TournamentType.Level_5 : TournamentType.Level_10;
        var name = type.ToString();
        OpenMap(level: 15);
        TournamentManager.Instance.Enter();
        LevelTournamentManager.Instance.Run(
            new LevelTournament
            {
                TotalLevels = levels,
                TournamentType = type,
                LevelSetId = "1_1",
            },
            TimeSpan.FromHours(1)
        );
        if (isWon)
            LevelTournamentManager.NoteWonLevel(levels);
        LevelTournamentClock.Instance.MoveEnd(TimeSpan.FromSeconds(timeLeft));
        for (var level = 1; level <= reached; level++)
            UserProfile.Instance.UpdateLevelRecord(
                new LevelRecord
                {
                    LevelNo = level,
                    LevelStar = 2,
                    LevelScore = level < reached || isWon ? 100 : 0,
                    Theme = name,
                },
                true,
                name
            );
        UserProfile.Instance.BeginEvent(name, levels);
    }

    private void Return(string window)
    {
        Map.RestartReturn();
        Until(() => Top == window, 20);
        Assert.Equal(window, Top);
        Until(() => InputController.IsInputEnabled, 3);
        Assert.True(InputController.IsInputEnabled);
    }

    [Fact]
    public void A_won_tournament_leads_to_its_treasure()
    {
        ShowEvent(5, isWon: true);
        Return("LevelTournament_5_Complete");
        Assert.True(Button(5).Require("enable/star/star_2").ActiveSelf);
    }

    /// <summary>
    /// The ground reaches both edges, and the pin stands whole between them and beside the numbers, also after the
    /// window was turned.
    /// </summary>
    [Theory]
    [InlineData(10, 1, 500, 1300)]
    [InlineData(5, 4, 500, 1300)]
    [InlineData(10, 7, 500, 1300)]
    [InlineData(10, 4, 1800, 850)]
    public void The_map_of_an_event_fits_the_window(int levels, int reached, int width, int height)
    {
        View = (width, height);
        ShowEvent(reached, levels: levels);
        Map.RestartReturn();
        Stage.Run(8);
        Check();
        Stage.View.Resize(height, width);
        Stage.Run(2);
        Check();

        void Check()
        {
            var edge = Stage.View.HalfHeight * Stage.View.Aspect;
            var ground = Edges(Map.Ground!.Require("container"));
            Assert.True(ground.Left < -edge + 0.01f && ground.Right > edge - 0.01f, $"the ground {ground} in {edge}");
            CheckPin();
            var area = Map.PlayerPin!.Object.Require("Content");
            Assert.DoesNotContain(Enumerable.Range(reached, 2), level =>
                area.ToLocal(Button(level).Position) is var place && area.Rect!.Contains(new(place.X, place.Y))
            );
        }
    }

    private static (float Left, float Right) Edges(SceneObject part) =>
        (part.ToWorld(new(part.Rect!.Min, 0)).X, part.ToWorld(new(part.Rect.Max, 0)).X);

    private void CheckPin()
    {
        var (edge, pin) = (Stage.View.HalfHeight * Stage.View.Aspect, Edges(Map.PlayerPin!.Object.Require("Content")));
        Assert.True(pin.Left >= -edge && pin.Right <= edge, $"the pin {pin} in {edge}");
    }

    [Fact]
    public void An_offer_that_begins_has_its_button_on_the_road_alone()
    {
        ShowEvent(3);
        Map.RestartReturn();
        Stage.Run(5);
        OfferController.Instance.BeginOffer();
        Assert.False(MapScreen.Instance!.OfferContainer!.ActiveSelf);
        ScreenStack.Instance.GoBack();
        Until(() => MapScreen.Instance.OfferContainer.ActiveInTree, 10);
        Assert.True(MapScreen.Instance.OfferContainer.ActiveInTree);
    }

    [Fact]
    public void A_tournament_whose_time_is_over_says_so()
    {
        ShowEvent(3, timeLeft: 0);
        Return("LevelTournament_Closed");
    }

    [Fact]
    public void After_a_lost_level_the_frame_goes_back_to_the_first_one_and_is_seen_all_the_way()
    {
        View = (500, 1300);
        ShowEvent(4);
        Map.RestartReturn();
        Stage.Run(4);
        Assert.Equal((true, false), (Button(3).Require("enable").ActiveSelf, Button(5).Require("enable").ActiveSelf));
        UserProfile.Instance.RestartFiveLevels();
        Map.Return(new MapReturn { StartsOverFrom = 4 });
        Map.RestartReturn();
        for (var time = 0f; time < 5; time += Clock.Step)
        {
            Stage.Step();
            CheckPin();
        }

        Until(() => Top == "LevelTournament_5_Boost" && InputController.IsInputEnabled, 20);
        Assert.Equal(("LevelTournament_5_Boost", true), (Top, InputController.IsInputEnabled));
        Assert.Equal((0, 1), (Map.StartsOverFrom, UserProfile.CurrentLevel));
        Assert.Equal(
            [true, false, false, false],
            Enumerable.Range(1, 4).Select(level => Button(level).Require("enable").ActiveSelf)
        );
        var beside = Map.PlayerPin!.Object.Position - Button(1).Position;
        Assert.InRange(beside.Length(), 0, 1);
    }

    [Fact]
    public void A_season_has_a_road_music_and_pictures_of_its_own_and_gives_all_back()
    {
        OpenMap(level: 15);
        var part = new SceneObject("part", GameUIController.Instance.UICanvas);
        part.SetActive(false);
        (part.Add<SoundSource>().Clip, part.Add<ImageView>().Sprite) = ("menuMusic", "star");
        part.Add<SeasonMapMusic>().SeasonMusic = "themeSample";
        var picture = part.Add<SeasonImage>();
        (picture.Image, picture.ThemeImage) = (part.Get<ImageView>(), "gift");
        part.SetActive(true);
        (string, string) Look() => (part.Require<SoundSource>().Clip, part.Require<ImageView>().Sprite);

        Assert.Equal(("menuMusic", "star"), Look());
        Map.ShowSeason(UserProfile.CurrentSeason);
        Until(() => Map.Ground is { Name: "EpisodeScreen-Content-1-SPL" } && Map.PlayerPin!.StandsAt(Button(1)));
        Assert.Equal(
            (("themeSample", "gift"), 30),
            (
                Look(),
                Map.LevelButtonRoot!.Children.Count(one =>
                    one.Get<Button>() != null && one.Name.StartsWith("Level-", StringComparison.Ordinal)
                )
            )
        );
        Until(() => InputController.IsInputEnabled);

        // The level that a win has opened.
        var won = UserProfile.Instance.GetLevelRecord(1, UserProfile.PlayedEventName)
            ?? UserProfile.Instance.NewRecord(1, UserProfile.PlayedEventName);
        (won.LevelStar, won.LevelScore) = (2, 100);
        UserProfile.Instance.UpdateLevelRecord(won, true, UserProfile.PlayedEventName);
        Map.Return(
            new MapReturn { UnlocksLevel = UserProfile.Instance.AdvanceNewestLevel(1, UserProfile.PlayedEventName) }
        );
        Map.RestartReturn();
        Until(() => Map.PlayerPin!.StandsAt(Button(2)));
        Stage.Run(3);
        Assert.Equal(
            [(true, false), (true, false), (false, true)],
            Enumerable
                .Range(1, 3)
                .Select(level =>
                    (
                        Button(level).Require($"txt-level-{level}").ActiveSelf,
                        Button(level).Require("disable").ActiveSelf
                    )
                )
        );

        ScreenStack.Instance.GoBack();
        Until(() => Map.Ground is { Name: MapContentLoader.RoadGroundName, ActiveInTree: true });
        Assert.Equal(("menuMusic", "star"), Look());
    }
}
