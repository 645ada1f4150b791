using Xunit;

namespace Pelloria.Game.Tests.Services;

/// <summary>A player's row as a server sends it to other editions of the game.</summary>
public sealed class SentProfileTests
{
    [Fact]
    public void What_is_sent_replaces_what_the_profile_has()
    {
        var profile = new ProfileRow
        {
            Coins = 5,
            GrantedCoins = 6,
            Email = "old@mail",
            UserName = "Mia",
        };
        SentProfile.Fill(profile, [("Gold", "70"), ("GoldsToAdd", "many"), ("FB_Id", "200"), ("UserName", "Ben")]);
        Assert.Equal((70, 0, "200"), (profile.Coins, profile.GrantedCoins, profile.SocialId));

        // One was not sent, and the other is none of the columns that such a server fills.
        Assert.Equal(("old@mail", "Mia"), (profile.Email, profile.UserName));
    }
}
