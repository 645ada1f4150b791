using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Services;

/// <summary>A player's message reaches the makers whole, or stays in the form.</summary>
public sealed class SupportTests : WindowPlayTest
{
    [Fact]
    public void A_message_is_checked_kept_until_it_is_sent_and_confirmed()
    {
        OpenMap(level: 5);
        ScreenStack.Instance.OpenScreen("SupportScreen");
        Stage.Run(1);
        var form = Window.Require<SupportScreen>();
        Assert.False(form.SendButton!.Interactable);
        form.MessageText!.Text = "My <b>cake</b> is gone";
        form.EmailText!.Text = "nobody";
        form.DropDown!.Value = 3;
        form.EmailText.Text = "nobody@";
        Send();
        Assert.Equal(
            (true, false, false),
            (form.EmailFailed!.ActiveSelf, form.ContentFailed!.ActiveSelf, form.DropDownFailed!.ActiveSelf)
        );

        form.EmailText.Text = " me@mail.com ";
        Online.Switches.Read("fail 1");
        Send();
        Assert.Equal("CommonPopup", Top);
        ScreenStack.Instance.GoBack();
        Stage.Run(1);
        Assert.Equal(("SupportScreen", "My <b>cake</b> is gone"), (Top, form.MessageText.Text));

        Send();
        Send();
        Assert.Equal("EpisodeScreen", Top);
        Assert.NotNull(Window.Find("CustomToast"));
        IReadOnlyList<Row>? rows = null;
        Online.Ask("look", services => services.Tables.Scan("SupportData"), answer => rows = answer.Value!.Rows);
        Stage.Run(0.5f);
        var row = Assert.Single(rows!);
        Assert.Equal(
            ("My <b>cake</b> is gone", "An idea", "me@mail.com"),
            (row.Text("Comment"), row.Text("QueryType"), DataEncryptor.FromBase64(row.Text("Email")))
        );

        void Send()
        {
            if (Top != "SupportScreen")
                return;
            Tap("btn-send");
            Stage.Run(2);
        }
    }
}
