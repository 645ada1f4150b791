using System.Xml.Linq;
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// What players leave on a device lies there for them alone, and nothing of it comes to the next one.
/// </summary>
public sealed class PlayerFilesTests : PlayersTest
{
    /// <summary>
    /// The game keeps copies of its files. One of the last player would come back if a file were damaged, and would
    /// still have the name of somebody who has been erased.
    /// </summary>
    [Fact]
    public void Nothing_of_the_last_player_lies_under_the_next_ones_files()
    {
        var (mia, ben) = (ByMail("mia"), Social("ben"));
        Play(Shared);
        Reach(mia, level: 4, hammers: 9);
        string[] backups = [];
        PlayerSwitch.OnSwitched += () =>
            Online.Current.RunOnMainThread(() =>
            {
                PlayerFiles.Current.Flush();
                backups = [.. Directory.GetFiles(Stage.DataFolder!, "*.bak").Select(file => Path.GetFileName(file)!)];
            });
        SignUp(ByMail("eve"), isSomebodyElse: true);
        LogOut();
        LogIn(ben);
        Assert.Equal(Beginner, State);
        Assert.Empty(backups);

        PlayerFiles.Current.Flush();
        var settings = File.ReadAllText(Path.Combine(Stage.DataFolder!, "settings.json"));
        Assert.DoesNotContain(mia.Address, settings);
        var profile = DataEncryptor.Decrypt(File.ReadAllText(Path.Combine(Stage.DataFolder!, "UserData.xml")));
        Assert.DoesNotContain(mia.Address, XDocument.Parse(profile).ToString());
    }

    /// <summary>An id comes from outside, and this one would lead on to another folder.</summary>
    [Fact]
    public void What_somebody_leaves_lies_in_a_folder_of_plain_letters()
    {
        const string id = "home:1/../x";
        Play(Shared);
        Reach(Social("ann"), level: 2, hammers: 9);
        UserProfile.SetPlayerId(id);
        Assert.True(PlayerArchive.ArchiveFiles(id));
        // After the date stand the last four letters and digits of the id.
        Assert.EndsWith(" me1x", Assert.Single(Directory.GetDirectories(ArchiveFolder)));
    }

    /// <summary>Many have played here, and a slow cloud takes a second for each of their rows.</summary>
    [Fact]
    public void Whoever_is_new_waits_for_nobody_elses_row()
    {
        var ben = Social("ben");
        Play(Shared);
        Reach(Social("ann"), level: 2, hammers: 9);
        InterceptedTables.Begin(request =>
            request.Method == nameof(ITables.Load)
                ? throw new RequestFailedException(Outcome.Unreachable, "slow")
                : request.PassOn()
        );
        LogIn(ben, seconds: 1);
        Assert.Equal(ben.Person.Id, FacebookManager.Instance.MyId);
        Assert.Equal(1, UserProfile.LastUnlockedLevel);
    }
}
