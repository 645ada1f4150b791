using System.Xml.Linq;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>The list of the makers' other games that is kept on the device.</summary>
public sealed class LocalGameListTests : ProfileTest
{
    [Fact]
    public void The_makers_other_games_are_listed_in_their_order()
    {
        Start();
        LocalGameList.Replace([
            new LocalGameEntry
            {
                ID = 2,
                GameName = "B",
                IconName = "a,b",
                BannerName = "c",
            },
            new LocalGameEntry
            {
                ID = 1,
                GameName = "A",
                BannerName = "d,",
            },
        ]);
        // A damaged entry is skipped.
        Profile.Files.OtherGames.Document!.Root!.Add(new XElement("Games", new XAttribute("ID", "x")));

        Restart();
        Assert.Equal(["B", "A"], LocalGameList.Games.Select(game => game.GameName));
        Assert.Equal(4, GamePictureManager.Instance.ListedPictureCount);

        foreach (var game in new[] { "WL", "SO", "WL" })
            InstalledGames.Add(game);
        // "NA" until the cloud has been asked for games on other devices.
        Assert.Equal("NA,WL,SO", InstalledGames.Codes);
    }
}
