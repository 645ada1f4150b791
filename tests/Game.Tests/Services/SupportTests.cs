using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Services;

/// <summary>The form for messages to the makers: a message reaches them whole, or stays in the form.</summary>
public sealed class SupportTests : WindowPlayTest
{
    [Fact]
    public void A_message_is_checked_kept_until_it_is_sent_and_confirmed()
    {
        const string message = "My <b>cake</b> is gone";
        OpenMap(level: 5);
        ScreenStack.Instance.OpenScreen("SupportScreen");
        Stage.Run(1);
        var form = Window.Require<SupportScreen>();

        Assert.False(form.SendButton!.Interactable);
        form.MessageText!.Text = message;
        form.EmailText!.Text = "nobody";
        form.DropDown!.Value = 3;
        form.EmailText.Text = "nobody@";
        Send();
        Assert.True(form.EmailFailed!.ActiveSelf);
        Assert.False(form.ContentFailed!.ActiveSelf);
        Assert.False(form.DropDownFailed!.ActiveSelf);

        // Sending fails once, and the form keeps what was written.
        form.EmailText.Text = " me@mail.com ";
        Online.Switches.Read("fail 1");
        Send();
        Assert.Equal("CommonPopup", Top);
        ScreenStack.Instance.GoBack();
        Stage.Run(1);
        Assert.Equal(("SupportScreen", message), (Top, form.MessageText.Text));

        // A second tap sends nothing more.
        Send();
        Send();
        Assert.Equal("EpisodeScreen", Top);
        Assert.NotNull(Window.Find("CustomToast"));

        IReadOnlyList<Row>? rows = null;
        Online.Ask("look", services => services.Tables.Scan("SupportData"), answer => rows = answer.Value!.Rows);
        Stage.Run(0.5f);
        var row = Assert.Single(rows!);
        Assert.Equal((message, "An idea"), (row.Text("Comment"), row.Text("QueryType")));
        Assert.Equal("me@mail.com", Base64Text.Read(row.Text("Email")));

        void Send()
        {
            if (Top != "SupportScreen")
                return;
            Tap("btn-send");
            Stage.Run(2);
        }
    }
}
