using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Social;

/// <summary>The player chooses a face and a name. Both are shown on the map and to others.</summary>
public sealed class FaceTests : WindowPlayTest
{
    /// <summary>The picture in the player's pin on the map.</summary>
    private string FaceOnMap =>
        Stage.FindAll<PlayerImage>().First(one => one.Object.Name == "face").Object.Require<ImageView>().Sprite;

    [Fact]
    public void A_chosen_face_stays_and_stands_on_the_map()
    {
        OpenMap(level: 5);
        Choose(face: 7, name: "   ");
        Assert.Equal("UserAvatarSelection", Top);
        var name = Window.Require("Window/input-name").Require<InputField>();
        Assert.True(name.IsFocused);
        // None of these letters may stand in a name.
        name.Text = "<>";
        Tap("btn-save");
        Stage.Run(1);
        Assert.Equal("UserAvatarSelection", Top);
        // Of a long name only the beginning is kept.
        const string longName = "<b>Mo of the many long names";
        Window.Require("Window/input-name").Require<InputField>().Text = longName;
        Tap("btn-save");
        Stage.Run(1);
        Assert.Equal(("EpisodeScreen", "avatar-7"), (Top, FaceOnMap));
        var keptName = "b" + longName["<b>".Length..PersonName.MaxNameLength];
        Assert.Equal(keptName, PlayerName.ForOthers);

        StartAgain();
        Assert.Equal(("avatar-7", keptName), (Faces.PlayerFace, PlayerName.ForOthers));
    }

    /// <summary>The face was chosen on another device, where the player has also come further.</summary>
    [Fact]
    public void A_face_chosen_elsewhere_stands_on_the_map_once_it_has_come()
    {
        OpenMap(level: 5);
        Stage.Run(10);
        ProfileSync.Begin();
        Stage.Run(2);

        var face = PlayerAvatar.Id == 7 ? 8 : 7;
        ChangeRow(Change.Set("AvatarId", face), Change.Set("LastUnlockedLevel", 6));
        ProfileSync.Begin();
        Stage.Run(5);
        Assert.Equal((6, $"avatar-{face}"), (UserProfile.LastUnlockedLevel, FaceOnMap));
    }

    /// <summary>The id of the player; empty if the cloud has never given one.</summary>
    [Theory]
    [InlineData("region:11111111-2222-3333-4444-555555555555")]
    [InlineData("")]
    public void A_face_of_a_later_version_has_one_stand_in_and_stays_with_a_new_name(string id)
    {
        OpenMap(level: 5);
        UserProfile.SetPlayerId(id);
        const int unknownFace = 99;
        PlayerAvatar.Choose(unknownFace);
        ScreenStack.Instance.OpenScreen("UserAvatarSelection");
        Stage.Run(1);
        // Without an id any face may stand in, but it must be the same one at each look.
        for (var look = 0; look < 20; look++)
            Assert.Equal(Faces.PlayerFace, Window.Require("Window/face").Require<ImageView>().Sprite);

        Window.Require("Window/input-name").Require<InputField>().Text = "Mo";
        Tap("btn-save");
        Stage.Run(1);
        Assert.Equal((unknownFace, "Mo"), (Settings.GetInt("AvatarID"), PlayerName.ForOthers));
    }

    [Fact]
    public void A_face_can_be_chosen_before_the_cloud_has_ever_answered()
    {
        OpenMap(level: 5);
        UserProfile.SetPlayerId("");
        ScreenStack.Instance.OpenScreen("UserAvatarSelection");
        Stage.Run(1);
        Assert.Equal(Words.Of("txtYou"), Window.Require("Window/input-name").Require<InputField>().Text);
        Tap("avatar_7");
        Tap("btn-save");
        Stage.Run(1);
        Assert.Equal(("EpisodeScreen", "avatar-7"), (Top, FaceOnMap));
        Assert.Equal("", Settings.GetText("GameUserName"));
    }

    [Fact]
    public void The_social_picture_is_shown_until_another_face_is_chosen()
    {
        OpenMap(level: 5);
        Online.Switches.ForcedLogin = new Person("", "Ann", "neighbour-9");
        FacebookManager.Instance.Login();
        Stage.Run(1);
        Assert.Equal(("neighbour-9", "Ann"), (FaceOnMap, PlayerName.ForOthers));
        Choose(face: 4, name: "Ann");
        Assert.Equal(("avatar-4", "Ann"), (FaceOnMap, PlayerName.ForOthers));
        FacebookManager.Instance.Logout();
        Assert.Equal("avatar-4", FaceOnMap);
    }

    [Fact]
    public void Others_keep_one_face_and_a_name_that_fits()
    {
        OpenMap(level: 5);
        Assert.Equal("avatar-3", Faces.Of(3));
        Assert.Equal(Faces.Of(0, "somebody"), Faces.Of(99, "somebody"));

        const float width = 100;
        var row = new SceneObject("name");
        row.GetOrAddRect().SetSize(new System.Numerics.Vector2(width, 30));
        var view = row.Add<TextView>();
        NameLabel.WriteName(view, "A very long name\nof <color=#f00>somebody");
        Assert.EndsWith("..", view.Text, StringComparison.Ordinal);
        Assert.InRange(view.PreferredSize.X, 0, width);

        // Without any pictures there is one for all.
        PlayerAvatar.Choices.Clear();
        Assert.Equal(0, DefaultFace.IdFor("x"));
        Assert.Equal(Faces.Unknown, Faces.Of(3));
    }

    private void Choose(int face, string name)
    {
        ScreenStack.Instance.OpenScreen("UserAvatarSelection");
        Stage.Run(1);
        Tap("avatar_" + face);
        Window.Require("Window/input-name").Require<InputField>().Text = name;
        Tap("btn-save");
        Stage.Run(1);
    }

    /// <summary>Changes the player's row in the cloud.</summary>
    private static void ChangeRow(params Change[] changes) =>
        Online
            .Current.Services.Tables.Update("PL_UserProfile", new Row { ["Unique_Id"] = UserProfile.PlayerId }, changes)
            .GetAwaiter()
            .GetResult();
}
