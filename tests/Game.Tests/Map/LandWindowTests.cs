using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Map;

/// <summary>
/// Windows about the lands of the road: a new one, one that is still to come, and the treasure at its end.
/// </summary>
public sealed class LandWindowTests : WindowPlayTest
{
    private static MapController Map => MapController.Instance!;

    /// <summary>There are twelve pictures, which lands share.</summary>
    /// <param name="namesake">The first land with the same name.</param>
    [Theory]
    [InlineData(2, 2, 2)]
    [InlineData(13, 13, 1)]
    [InlineData(48, 48, 12)]
    [InlineData(49, 2, 1)]
    [InlineData(50, 2, 2)]
    public void Each_land_has_its_name_and_its_picture(int land, int namesake, int banner) =>
        Assert.Equal((Words.OfLand(namesake), banner), (LandNames.Name(land), LandNames.Banner(land)));

    /// <summary>
    /// The text about a new land, and the name in it. French lacks that text: the English one stands there.
    /// </summary>
    [Theory]
    [InlineData("English", "Unlocked Mallow Bay: North", "Mallow Bay: North")]
    [InlineData("German", "Neu: Mallow-Bucht", "Mallow-Bucht")]
    [InlineData("French", "Unlocked Mallow Bay", "Mallow Bay")]
    public void A_land_to_come_has_its_own_name(string language, string text, string name)
    {
        const int land = 54;
        OpenMap(level: 41);
        var texts = LocaleManager.Instance;
        texts.ChangeLocale(language);
        Until(() => texts.GetText("share_land").Length > 0);
        SetText("txt_Episode_" + land, text);
        AddedEpisodes.Instance.Episodes.Add(new() { EpisodeNumber = land });
        var window = EpisodeUnlock.Open(land)!;
        Stage.Step();
        Assert.Equal(text, Text("MainContent/Top-Panel/Image-Header/Text"));
        Assert.Equal(name, Text("MainContent/Banner_6/text"));

        var card = window.ShareCard();
        Assert.Equal(texts.GetFormattedText("share_land", new TextPlaceholder("###", name)), card.Message);
        Assert.Equal("unlock_episode_banner_6.jpg", card.Picture);
    }

    [Fact]
    public void A_new_land_is_celebrated_once_and_the_map_goes_on()
    {
        OpenMap(level: 41);
        Map.State.ShowEpisode(2);
        EpisodeUnlock.Open(2);
        var music = GameUIController.Instance.MenuMusic!;
        // The window grows with its name and its picture, and the music is silent meanwhile.
        Stage.Step();
        Assert.Equal(Words.Of("txt_Episode_2"), Text("MainContent/Top-Panel/Image-Header/Text"));
        Assert.Equal(Words.OfLand(2), Text("MainContent/Banner_2/text"));
        Assert.Equal(0, music.Volume);
        Stage.Run(1);
        Assert.Equal(2, Settings.GetInt("unlockedEpisode"));

        // Without a network it cannot be shared, and the window stays.
        Online.Switches.IsOffline = true;
        Tap("btn-share");
        Until(() => Top == "CommonPopup");
        Stage.Run(1);
        Online.Switches.IsOffline = false;
        ScreenStack.Instance.RequestCloseTop();
        Until(() => Top == "EpisodeUnlockPopup");

        Tap("btn-go");
        Until(() => Top == ScreenNames.Map);
        Stage.Run(4);
        Assert.Equal(ScreenNames.Map, Top);
        Assert.Equal(1, music.Volume);
        Assert.True(Map.Ground!.ActiveInTree);
    }

    /// <summary>The number of the land; 999 has come from the makers without a new version of the game.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    [InlineData(16)]
    [InlineData(999)]
    public void A_locked_treasure_shows_what_it_holds(int episode)
    {
        OpenMap(level: 5);
        if (episode == 999)
        {
            AddedEpisodes.Instance.Episodes.Add(
                new()
                {
                    EpisodeNumber = episode,
                    Treasure = new() { RewardId = "7;20;21", RewardCount = "2;30;50" },
                }
            );
        }

        LockedTreasureWindow.Open(episode);
        Stage.Run(1);

        const int partsInRow = 3;
        var held = EpisodeRewards
            .Find(episode)
            .Select(part => $"{part.PowerId}x{part.Count}")
            .Chunk(partsInRow)
            .Select((row, i) => $"panel-{i + 1}: {string.Join(' ', row)}");
        var shown = Window
            .Require("MainContent/Content/Objectives-Content")
            .Children.Where(part => part.Name.StartsWith("panel", StringComparison.Ordinal) && part.ActiveSelf)
            .Select(row => $"{row.Name}: {string.Join(' ', row.Children.Select(DescribePart))}");
        Assert.Equal(held, shown);

        Tap("btn-ok");
        Until(() => Top == ScreenNames.Map, 3);
        Assert.Equal(ScreenNames.Map, Top);
    }

    [Fact]
    public void Behind_the_last_land_the_way_leads_back_to_it()
    {
        OpenMap(level: 5);
        MapQueue.Enqueue("ComingSoon", PopupPriority.Urgent);
        Assert.Equal("ComingSoon", Top);
        Tap("btn-ok");
        Until(() => Top == ScreenNames.Map);
        Stage.Run(1);
        Assert.Equal(LastEpisode.Number, Map.State.EpisodeNumber);
    }

    [Fact]
    public void The_map_turns_by_an_episode_and_back_from_behind_the_last_one()
    {
        OpenMap(level: 5);
        var paging = MapScreen.Instance!.Paging;
        paging.ShowNext();
        Assert.Equal(2, Map.State.EpisodeNumber);
        paging.ShowPrevious();
        paging.ShowPrevious();
        Assert.Equal(1, Map.State.EpisodeNumber);
        Until(() => InputController.IsInputEnabled);
        paging.OnEpisodeButtonPressed(new SceneObject("episode-3").Add<Button>());
        Assert.Equal(3, Map.State.EpisodeNumber);

        Map.State.ShowEpisode(LastEpisode.Number);
        paging.ShowNext();
        Assert.Equal("ComingSoon", Top);
        paging.ShowPrevious();
        Until(() => Top == ScreenNames.Map);
        Stage.Run(1);
        Assert.Equal(LastEpisode.Number, Map.State.EpisodeNumber);
    }

    /// <summary>As if the file of the language had this text. The game itself only reads the texts.</summary>
    private static void SetText(string id, string text) =>
        ((Dictionary<string, string>)LocaleManager.Instance.TextsById)[id] = text;

    private static string Text(string path) => Window.Require(path).Require<TextView>().Text;

    /// <summary>Power and count of a part of the treasure as it is shown, such as "7x2".</summary>
    private static string DescribePart(SceneObject item)
    {
        const string hoursOfLives = "20";
        var id = item.Name.Split('-')[1];
        if (id == hoursOfLives)
            return $"{id}x{item.Require("power_bg/ribbon/txt-value").Require<LocaleCountText>().Count}";
        return $"{id}x{item.Require("icon/text").Require<TextView>().Text}";
    }
}
