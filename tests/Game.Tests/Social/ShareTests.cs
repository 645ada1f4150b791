using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Social;

/// <summary>The player shares a won level, or a banner of the game.</summary>
public sealed class ShareTests : WindowPlayTest
{
    /// <summary>The level that the player wins.</summary>
    private const int Level = 5;

    private readonly StubFriends network = new();

    private static FacebookManager Social => FacebookManager.Instance;

    [Fact]
    public void Each_win_can_be_shared_once()
    {
        OpenMap(level: 12);
        Online.Current.Services.Friends = network;
        Social.Login();
        Stage.Run(2);
        for (var shared = 1; shared <= 2; shared++)
        {
            UserProfile.SetCurrentLevel(Level);
            StartLevel();
            Win(stars: 2, score: 500);
            Tap("btn-share");
            Until(() => network.SharedCards.Count == shared, 5);
            Stage.Run(0.5f);
            Assert.Equal(shared, network.SharedCards.Count);
            Assert.DoesNotContain(Window.GetAllInChildren<Button>(), button => button.Object.Name == "btn-share");

            Tap("btn-close");
            ToMap();
        }
    }

    /// <summary>
    /// Other programs, such as those for letters, get a picture and a text. The makers can put newer banners into a
    /// folder, with their bytes in reverse order.
    /// </summary>
    [Fact]
    public void Any_program_gets_a_banner_the_newest_if_there_are_some()
    {
        OpenMap(level: 5);
        Online.Current.Services.Friends = network;
        BannerShare.Begin();
        Stage.Run(0.5f);
        var card = network.SharedCards[0];
        Assert.Equal((Words.Of("txt_gamename"), Words.Of("txtNativeShareVia")), (card.Title, card.Window));
        Assert.Equal(BannerShare.DefaultBanner, card.Picture);

        var pictureOfOneDot = Convert.FromBase64String(
            "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg=="
        );
        var folder = Path.Combine(Engine.Stage.Current.DataFolder!, BannerShare.Folder);
        File.WriteAllBytes(Path.Combine(folder, "new"), [.. pictureOfOneDot.Reverse()]);
        File.WriteAllBytes(Path.Combine(folder, "broken"), pictureOfOneDot);
        BannerShare.Begin();
        Stage.Run(0.5f);
        Assert.Equal("banner-new", network.SharedCards[1].Picture);
        Assert.True(PictureCatalog.Exists("banner-new"));
    }
}
