using System.Xml.Linq;
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Store.OtherGames;

/// <summary>
/// The list of other games and its pictures: what is fetched, what is kept, and what a bad list can do.
/// </summary>
public sealed class GameListTests : CloudTest
{
    /// <summary>The names of the columns, which nobody reads.</summary>
    private const string Head = "head\n";

    /// <summary>Seconds in which a short list and all of its pictures are fetched.</summary>
    private const float FetchTime = 12;

    /// <summary>The folder from which the game fetches.</summary>
    private readonly string objects = Directory.CreateTempSubdirectory("pelloria-games-").FullName;

    private static OtherGamesController Lists => OtherGamesController.Instance;

    private static IEnumerable<string> GamesWithIcon =>
        Lists
            .Downloaded.All.Where(game => Lists.Pictures.IconOf(game) is not null)
            .Select(game => game.GameId)
            .Order(StringComparer.Ordinal);

    /// <summary>A line for each file that the game has asked for.</summary>
    private static string Requests =>
        string.Join(
            '\n',
            Online.Current.History.Where(line =>
                line.StartsWith("fetch a file of another game", StringComparison.Ordinal)
            )
        );

    [Fact]
    public void All_games_that_come_with_the_game_are_fetched_and_next_time_nothing_is()
    {
        Begin();
        Online.Current.Services.ObjectStore = new CheckedObjectStore(
            new FolderObjectStore(ContentFolder.At("online/objects"))
        );
        Stage.Run(70);
        Assert.True(Lists.HasAllPictures);
        Assert.Equal((16, 9), (Lists.ShownGames.Count, Lists.ShownKidsGames.Count));
        Assert.Equal(16, Lists.BuiltInGames.Count);
        Assert.All(Lists.ShownGames.Concat(Lists.ShownKidsGames), game =>
            Assert.NotNull(PictureCatalog.Find(Lists.Pictures.BannerOf(game)!))
        );
        Assert.All(Lists.BuiltInGames, game => Assert.True(PictureCatalog.Exists(Lists.Pictures.IconOf(game)!)));
        // Stored pictures have their bytes in reverse order.
        var stored = Path.Combine(Folder, "SpotAdData/Icon/MOTHPOST.png");
        Assert.Equal(
            File.ReadAllBytes(ContentFolder.At("online/objects/spotadlive/SpotAdIcons/MOTHPOST.png")),
            File.ReadAllBytes(stored).Reverse()
        );
        Assert.Empty(Directory.GetFiles(Folder, "*.new", SearchOption.AllDirectories));

        Restart();
        Online.Switches.IsOffline = true;
        Begin();
        Stage.Run(3);
        Assert.True(Lists.HasAllPictures);
        Assert.Equal("", Requests);
    }

    /// <summary>A game's banner is painted with the name in the palette. Lists and the map write the same.</summary>
    [Fact]
    public void All_lists_have_the_names_of_the_banners()
    {
        const string table = "game";
        var palette = ContentTables.ReadPalette();
        var names = palette.Keys(table)!.ToDictionary(
            id => palette.Entry(table, id, "package")!,
            id => palette.Entry(table, id, "name")
        );
        var builtIn = OtherGameReader.ReadBuiltIn(ReadText("data/OtherGames.csv"));
        var downloaded = OtherGameReader.ReadDownloaded(
            ReadText("online/objects/spotadlive/SpotAdCsv/SpotAd_GameDetails.csv")
        );
        var withBanners = XElement.Parse(ReadText("data/DataFiles/SpotAdData.xml")).Elements();
        (string Package, string Name)[] listed =
        [
            .. builtIn.Concat(downloaded).Select(game => (game.PackageName, game.GameName)),
            .. withBanners.Select(LocalGameEntry.Read).Select(game => (game!.PackageName, game.GameName)),
        ];
        var others = listed.Where(game => game.Package != "com.talmesh.pelloria");
        Assert.All(others, game => Assert.Equal(names[game.Package], game.Name));

        static string ReadText(string path) => File.ReadAllText(ContentFolder.At(path));
    }

    /// <param name="hasOpened">The player has opened the catalogue before: games for kids come at once.</param>
    /// <param name="icons">The games whose icons have been fetched.</param>
    [Theory]
    [InlineData(OtherGameDownloads.DefaultSession, false, false, "")]
    [InlineData(OtherGameDownloads.DefaultSession - 1, true, false, "")]
    [InlineData(OtherGameDownloads.DefaultSession - 1, true, true, "KID")]
    [InlineData(OtherGameDownloads.DefaultSession, true, false, "KID,ONE")]
    public void Nothing_is_fetched_without_consent_nor_before_the_third_session(
        int session,
        bool mayMeasure,
        bool hasOpened,
        string icons
    )
    {
        PublishList(Own("ONE", "KID") + Row("ONE") + Row("KID", "Kids"), "ONE", "KID");
        if (hasOpened)
            Settings.SetInt("MoreGamesOpen", 1);
        Begin(session, mayMeasure);
        Stage.Run(FetchTime);
        Assert.Equal(icons, string.Join(',', GamesWithIcon));
        Assert.Equal(icons.Contains("KID", StringComparison.Ordinal), Lists.ShownKidsGames.Count > 0);
        Assert.Equal(icons.Contains("ONE", StringComparison.Ordinal), Lists.HasAllPictures);
    }

    [Fact]
    public void A_game_in_both_lists_counts_once_and_no_game_for_kids_is_needed()
    {
        PublishList(Own("ONE;TWO", "TWO") + Row("ONE") + Row("TWO", "Kids"), "ONE", "TWO");
        Begin();
        Stage.Run(FetchTime);
        Assert.True(Lists.HasAllPictures);

        // The next list has one game, and none for kids.
        Stage.Dispose();
        Directory.Delete(Path.Combine(Folder, "SpotAdData"), true);
        PublishList(Own("ONE", "") + Row("ONE"));

        Stage = new Stage(StageOptions.Test with { DataFolder = Folder });
        Begin();
        Stage.Run(FetchTime);
        Assert.True(Lists.HasAllPictures);
        Assert.False(Lists.ShownKidsGames.Count > 0);
    }

    [Fact]
    public void A_changed_list_arrives_and_only_changed_games_have_new_pictures()
    {
        PublishList(Own("ONE;TWO", "") + Row("ONE") + Row("TWO"), "ONE", "TWO");
        Begin();
        Stage.Run(FetchTime);
        var old = IconOf("ONE");

        // The games change their order, and ONE has a new icon.
        Restart();
        PublishList(Own("TWO;ONE", "") + Row("ONE", date: "2") + Row("TWO"));
        Publish("SpotAdIcons/ONE.png", Picture(width: 9));
        Begin();
        Stage.Run(FetchTime);
        Assert.Equal(["TWO", "ONE"], Lists.ShownGames.Select(game => game.GameId));
        Assert.NotEqual(old, IconOf("ONE"));

        // The list, and one game's icon and banner.
        Assert.Equal(3, Requests.Split('\n').Length);

        static string? IconOf(string gameId) => Lists.Pictures.IconOf(Lists.Downloaded.Find(gameId)!);
    }

    [Fact]
    public void A_network_lost_midway_is_made_up_for_by_the_next_start()
    {
        PublishList(Own("ONE;TWO;THREE", "") + Row("ONE") + Row("TWO") + Row("THREE"), "ONE", "TWO", "THREE");
        Begin();
        // The network goes when two of the three icons are there.
        var end = Stage.RealTime + FetchTime;
        while (GamesWithIcon.Count() < 2 && Stage.RealTime < end)
            Stage.Step();

        Online.Switches.IsOffline = true;
        Stage.Run(FetchTime);
        Assert.Equal(2, GamesWithIcon.Count());
        Assert.False(Lists.HasAllPictures);
        Assert.Equal("MoreGamesOfflineFinal", Lists.CatalogueName);

        Restart();
        Begin();
        Stage.Run(FetchTime);
        Assert.True(Lists.HasAllPictures);
    }

    [Theory]
    [InlineData("")]
    [InlineData("no picture")]
    [InlineData("huge")]
    public void A_broken_picture_is_not_kept_and_the_others_are(string content)
    {
        PublishList(Own("ONE;TWO", "") + Row("ONE") + Row("TWO"), "ONE", "TWO");
        var picture = content == "huge" ? Picture(width: 60000) : System.Text.Encoding.UTF8.GetBytes(content);
        Publish("SpotAdIcons/ONE.png", picture);
        Begin();
        Stage.Run(FetchTime);

        Assert.Equal(["TWO"], GamesWithIcon);
        Assert.False(Lists.HasAllPictures);
        Assert.Equal("MoreGamesOfflineFinal", Lists.CatalogueName);
        Assert.False(File.Exists(Path.Combine(Folder, "SpotAdData/Icon/ONE.png")));
    }

    [Theory]
    [InlineData("../ONE.png", null)]
    [InlineData("/tmp/ONE.png", null)]
    [InlineData("..", null)]
    [InlineData(null, "com.x&other=1")]
    [InlineData(null, "com x")]
    public void Names_that_lead_elsewhere_are_left_out(string? icon, string? package)
    {
        var games = OtherGameReader
            .ReadDownloaded(Head + Row("ONE", icon: icon, package: package) + Row("TWO"))
            .ToList();
        Assert.Equal("TWO", Assert.Single(games).GameId);
    }

    [Fact]
    public void Of_a_list_only_rows_for_this_store_count_and_this_game_is_never_shown()
    {
        PublishList(
            Own("ONE;two;ELSEWHERE;PELLORIA;GONE", "")
                + Row("ONE")
                + Row("ONE", name: "Another")
                + Row("two")
                + Row("ELSEWHERE", store: "Other")
                + "short,row\n\n"
        );
        Begin();
        Stage.Run(3);
        Assert.Equal(["ONE"], Lists.Downloaded.ForEverybody.Select(game => game.GameId));
        Assert.Equal(["PELLORIA", "ONE", "two"], Lists.Downloaded.All.Select(game => game.GameId));
        Assert.Equal("ONE name", Lists.Downloaded.Find("ONE")!.GameName);

        Lists.OpenStore(Lists.Downloaded.Find("ONE")!);
        Assert.Equal(
            "market://details?id=com.talmesh.ONE&referrer=utm_source%3DSA%26utm_campaign%3DSWEETS",
            StorePage.Address
        );
    }

    // Columns of the list: id, name, icon, banner, two unused ones, package, games to show, games for kids, stores,
    // kind, campaign, six unused ones, and the date of the pictures.

    /// <summary>The row of this game names those to be shown, such as "ONE;TWO".</summary>
    private static string Own(string shown, string forKids) =>
        $"PELLORIA,Pelloria,,,,,com.talmesh.pelloria,{shown},{forKids},Google,General,SWEETS,,,,,,,1\n";

    private static string Row(
        string id,
        string kind = "General",
        string date = "1",
        string? icon = null,
        string? package = null,
        string? name = null,
        string store = "Google"
    )
    {
        name ??= id + " name";
        icon ??= id + ".png";
        package ??= "com.talmesh." + id;
        return $"{id},{name},{icon},{id}.jpg,,,{package},,,{store},{kind},,,,,,,,{date}\n";
    }

    /// <summary>Head and end of a picture file, which is all that the game looks at before it keeps one.</summary>
    internal static byte[] Picture(int width = 8)
    {
        const string signature = "89504E470D0A1A0A",
            sizeAndNameOfHead = "0000000D49484452",
            height = "00000008",
            format = "0806000000";
        return [.. Convert.FromHexString($"{signature}{sizeAndNameOfHead}{width:X8}{height}{format}"), .. "IEND"u8];
    }

    private void Publish(string path, byte[] data)
    {
        var file = Path.Combine(objects, "spotadlive", path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, data);
    }

    /// <summary>Puts a list there, and pictures for these games.</summary>
    private void PublishList(string text, params string[] games)
    {
        Publish("SpotAdCsv/SpotAd_GameDetails.csv", System.Text.Encoding.UTF8.GetBytes(Head + text));
        foreach (var game in games)
        {
            Publish($"SpotAdIcons/{game}.png", Picture());
            Publish($"SpotAdBannerGoogle/{game}.jpg", Picture());
        }
    }

    /// <param name="session">How often the game has been started. Pictures are fetched from the third time on.</param>
    /// <param name="mayMeasure">The player has agreed to more than the terms.</param>
    private void Begin(int session = 3, bool mayMeasure = true)
    {
        Start();
        Online.Current.Services.ObjectStore = new CheckedObjectStore(new FolderObjectStore(objects));
        ConsentController.Consent = new ConsentData { HasAcceptedTerms = true, AllowsPersonalData = mayMeasure };
        Settings.SetInt(ConsentController.AgreedToAllKey, mayMeasure ? 1 : 0);
        _ = SessionManager.Instance;
        Stage.Step();
        Settings.SetInt(SessionManager.CountKey, session);
        Lists.StartLoading();
    }

    public override void Dispose()
    {
        base.Dispose();
        DeleteFolder(objects);
    }
}
