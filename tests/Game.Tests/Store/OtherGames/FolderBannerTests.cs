using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Store.OtherGames;

/// <summary>
/// Banners of other games that lie in the player's folder, also those that the player has put there.
/// </summary>
public sealed class FolderBannerTests : ProfileTest
{
    /// <param name="days">How much newer than the game's own picture the player's is.</param>
    [Theory]
    [InlineData(1, true)]
    [InlineData(-1, false)]
    public void A_picture_of_the_players_own_is_shown_until_the_game_brings_a_newer_one(int days, bool isShown)
    {
        const string file = "banner_Moth Post_1.jpg";
        Start();
        const string others = "banner_Inkwell Deep_1.jpg";
        var pictures = GamePictureManager.Instance;
        var folder = Path.Combine(Folder, "Banners");
        var content = ContentFolder.At("data/Banners");
        Read();
        var original = pictures.BannerOf("Moth Post");

        // The player puts another game's banner in its place.
        File.Copy(Path.Combine(content, others), Path.Combine(folder, file), true);
        File.SetLastWriteTimeUtc(
            Path.Combine(folder, file),
            File.GetLastWriteTimeUtc(Path.Combine(content, file)).AddDays(days)
        );
        Read();

        Assert.Equal(isShown, original != pictures.BannerOf("Moth Post"));
        Assert.Equal(File.ReadAllBytes(Path.Combine(content, others)), File.ReadAllBytes(Path.Combine(folder, file)));

        void Read()
        {
            pictures.LoadPictures();
            Stage.Run(1.2f);
        }
    }

    [Fact]
    public void Banners_in_the_folder_take_turns_until_their_game_is_clicked_or_owned()
    {
        Start();
        InstalledGames.Add("HAVE");
        Settings.SetInt(InstalledGames.ClickedKey("SEEN"), 1);

        // Names say game, size, language and number. A banner is shown if its big and its small picture are there. The
        // player has the game "Have", and has clicked on "Seen": their banners are left out.
        var banners = new FolderBanners();
        string[] names =
        [
            "Big Fun-big-EN-1",
            "Big Fun-small-EN-1",
            "Big Fun-big-EN-2",
            "Big Fun-small-EN-2",
            "Half-big-EN-1",
            "Have-big-EN-1",
            "Seen-big-EN-1",
            "Moth-big-EN-7",
            "Moth-small-EN-7",
            "short-big",
            "../up-big-EN-1",
        ];
        foreach (var name in names)
            FolderBanners.Save(GameListTests.Picture(), name + ".png");
        banners.ReadFolder();
        Assert.Equal(
            ["Big Fun 1 True", "Big Fun 2 True", "Half 1 False", "Moth 7 True"],
            banners.All.Select(one => $"{one.GameTitle} {one.BannerId} {one.IsComplete}").Order(StringComparer.Ordinal)
        );

        // One of the two games with complete banners comes first, by chance, and after a click the other one.
        banners.PickCurrent();
        var first = banners.Current!.GameTitle;
        banners.ReplaceClickedBanner();
        var second = first == "Moth" ? "Big Fun" : "Moth";
        Assert.Equal(second, banners.Current!.GameTitle);
        banners.ReplaceClickedBanner();
        Assert.Null(banners.Current);

        Assert.False(File.Exists(PathOf("up-big-EN-1.png")));
    }
}
