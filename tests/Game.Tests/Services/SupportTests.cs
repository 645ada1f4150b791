/*
 * Fills in the support form, sends it and looks at where the message ends up. FillForm always
 * leaves a valid message and topic, so that the address and the state of the online services alone
 * decide the outcome. A wrong address is marked in the form, a failed sending brings a popup above
 * it, and a success closes it and leaves one row in the table SupportData.
 */
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Services;

/// <summary>The form for messages to the makers: a message reaches them whole, or stays in the form.</summary>
public sealed class SupportTests : WindowPlayTest
{
    /// <summary>
    /// The tags are there to show that the text is stored as written: the row's Comment is compared
    /// with this very string.
    /// </summary>
    private const string Message = "My <b>cake</b> is gone";

    /// <summary>The place of Words.Of("txt_support_type4") in the list of what a message can be about.</summary>
    private const int Idea = 3;

    private static SupportScreen Form => Window.Require<SupportScreen>();

    private void FillForm(string address)
    {
        OpenMap(level: 5);
        ScreenStack.Instance.OpenScreen("SupportScreen");
        Stage.Run(1);
        // With nothing filled in yet, the button must not react.
        Assert.False(Form.SendButton!.Interactable);
        Form.MessageText!.Text = Message;
        Form.EmailText!.Text = "nobody";
        Form.DropDown!.Value = Idea;
        // The player types the address once more before sending.
        Form.EmailText.Text = address;
    }

    private void Send()
    {
        Tap("btn-send");
        Stage.Run(2);
    }

    [Fact]
    public void A_wrong_address_is_marked()
    {
        FillForm(address: "nobody@");
        Send();
        Assert.True(Form.EmailFailed!.ActiveSelf);
        Assert.False(Form.ContentFailed!.ActiveSelf);
        Assert.False(Form.DropDownFailed!.ActiveSelf);
    }

    [Fact]
    public void If_sending_fails_the_form_keeps_what_was_written()
    {
        FillForm(address: "me@mail.com");
        Online.Switches.Read("fail 1");
        Send();
        Assert.Equal("CommonPopup", Top);
        // The popup has to go first, since Form looks for the form in the window on top.
        ScreenStack.Instance.RequestCloseTop();
        Stage.Run(1);
        Assert.Equal(("SupportScreen", Message), (Top, Form.MessageText!.Text));
    }

    [Fact]
    public void A_message_reaches_the_makers_once_however_often_the_button_is_tapped()
    {
        FillForm(address: " me@mail.com ");
        // The place is read once, beforehand, so that the second tap does not depend on the form
        // still being there.
        var button = Form.SendButton!.Object.Position;
        var player = new SimplePlayer(Stage, Stage.Random);
        player.Tap(button);
        player.Tap(button);
        Stage.Run(2);
        Assert.Equal("EpisodeScreen", Top);
        Assert.NotNull(Window.Find("CustomToast"));

        IReadOnlyList<Row>? rows = null;
        Online.Send("look", services => services.Tables.Scan("SupportData"), answer => rows = answer.Value!.Rows);
        // The answer comes through a callback, so rows stays null until the stage has run.
        Stage.Run(0.5f);
        var row = Assert.Single(rows!);
        Assert.Equal((Message, Words.Of("txt_support_type4")), (row.Text("Comment"), row.Text("QueryType")));
        // The address was typed with blanks around it. It is stored without them, as Base64.
        Assert.Equal("me@mail.com", Base64Text.Decode(row.Text("Email")));
    }
}
