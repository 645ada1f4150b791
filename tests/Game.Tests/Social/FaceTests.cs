using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Social;

/// <summary>The player chooses a face and a name, and is shown by them.</summary>
public sealed class FaceTests : WindowPlayTest
{
    private string Marker =>
        Stage.FindAll<PlayerImage>().First(one => one.Object.Name == "face").Object.Require<ImageView>().Sprite;

    private void Choose(int face, string name)
    {
        ScreenStack.Instance.OpenScreen("UserAvatarSelection");
        Stage.Run(1);
        Tap("avatar_" + face);
        Window.Require("Window/input-name").Require<InputField>().Text = name;
        Tap("btn-save");
        Stage.Run(1);
    }

    [Fact]
    public void A_chosen_face_stays_and_stands_on_the_map()
    {
        OpenMap(level: 5);
        Choose(7, "   ");
        Assert.Equal("UserAvatarSelection", Top);
        var name = Window.Require("Window/input-name").Require<InputField>();
        Assert.True(name.IsFocused);
        // Nothing of it may stand in a name.
        name.Text = "<>";
        Tap("btn-save");
        Stage.Run(1);
        Assert.Equal("UserAvatarSelection", Top);
        Window.Require("Window/input-name").Require<InputField>().Text = "<b>Mo of the many long names";
        Tap("btn-save");
        Stage.Run(1);
        Assert.Equal(
            ("EpisodeScreen", "avatar-7", "bMo of the man"),
            (Top, Marker, UserProfile.Instance.GetNameOrShortId())
        );
        StartAgain();
        Assert.Equal(("avatar-7", "bMo of the man"), (Faces.Own, UserProfile.Instance.GetNameOrShortId()));
    }

    private static void ChangeRow(params Change[] changes) =>
        Online
            .Current.Services.Tables.Update("PL_UserProfile", new Row { ["Unique_Id"] = UserProfile.PlayerId }, changes)
            .GetAwaiter()
            .GetResult();

    /// <summary>Chosen on another device, where the player has come further.</summary>
    [Fact]
    public void A_face_chosen_elsewhere_stands_on_the_map_once_it_has_come()
    {
        OpenMap(level: 5);
        Stage.Run(10);
        var cloud = CloudGateway.Instance;
        cloud.BeginSync(UserProfile.PlayerId);
        Stage.Run(2);
        var face = UserProfile.AvatarId == 7 ? 8 : 7;
        ChangeRow(Change.Set("AvatarId", face), Change.Set("LastUnlockedLevel", 6));
        cloud.BeginSync(UserProfile.PlayerId);
        Stage.Run(5);
        Assert.Equal((6, $"avatar-{face}"), (UserProfile.LastUnlockedLevel, Marker));
    }

    [Theory]
    [InlineData("region:11111111-2222-3333-4444-555555555555")]
    [InlineData("")]
    public void A_face_of_a_later_version_has_one_stand_in_and_stays_with_a_new_name(string id)
    {
        OpenMap(level: 5);
        UserProfile.KeepId(id);
        UserProfile.KeepAvatar(99);
        ScreenStack.Instance.OpenScreen("UserAvatarSelection");
        Stage.Run(1);
        Assert.All(Enumerable.Range(0, 20), _ =>
            Assert.Equal(Faces.Own, Window.Require("Window/face").Require<ImageView>().Sprite)
        );
        Window.Require("Window/input-name").Require<InputField>().Text = "Mo";
        Tap("btn-save");
        Stage.Run(1);
        Assert.Equal((99, "Mo"), (Settings.GetInt("AvatarID"), UserProfile.Instance.GetNameOrShortId()));
    }

    [Fact]
    public void A_face_can_be_chosen_before_the_cloud_has_ever_answered()
    {
        OpenMap(level: 5);
        UserProfile.KeepId("");
        ScreenStack.Instance.OpenScreen("UserAvatarSelection");
        Stage.Run(1);
        Assert.Equal("You", Window.Require("Window/input-name").Require<InputField>().Text);
        Tap("avatar_7");
        Tap("btn-save");
        Stage.Run(1);
        Assert.Equal(("EpisodeScreen", "avatar-7", ""), (Top, Marker, Settings.GetText("GameUserName")));
    }

    [Fact]
    public void The_social_picture_is_shown_until_another_face_is_chosen()
    {
        OpenMap(level: 5);
        Online.Switches.LogsInAs = new Person("", "Ann", "neighbour-9");
        FacebookManager.Instance.Login();
        Stage.Run(1);
        Assert.Equal(("neighbour-9", "Ann"), (Marker, UserProfile.Instance.GetNameOrShortId()));
        Choose(4, "Ann");
        Assert.Equal(("avatar-4", "Ann"), (Marker, UserProfile.Instance.GetNameOrShortId()));
        FacebookManager.Instance.Logout();
        Assert.Equal("avatar-4", Marker);
    }

    [Fact]
    public void Others_keep_one_face_and_a_name_that_fits()
    {
        OpenMap(level: 5);
        Assert.Equal(("avatar-3", Faces.Of(0, "somebody")), (Faces.Of(3), Faces.Of(99, "somebody")));
        var row = new SceneObject("name");
        row.AddRect().SetSize(new System.Numerics.Vector2(100, 30));
        var view = row.Add<TextView>();
        Faces.WriteName(view, "A very long name\nof <color=#f00>somebody");
        Assert.True(view.Text.EndsWith("..", StringComparison.Ordinal) && view.PreferredSize.X <= 100, view.Text);
        UserProfile.Instance.Avatars.Images.Clear();
        Assert.Equal((0, Faces.Unknown), (CloudGateway.Instance.GetDefaultAvatarId("x"), Faces.Of(3)));
    }
}
