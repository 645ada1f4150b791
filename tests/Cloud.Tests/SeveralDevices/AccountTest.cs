namespace Pelloria.Game.Tests.Cloud;

/// <summary>Base of tests in which several devices play with one account, and share its row in the cloud.</summary>
public abstract class AccountTest : DevicesTest
{
    /// <summary>Another device plays with the account from now on, and has not synchronised yet.</summary>
    protected void Share(string device, string account)
    {
        Play(device);
        UserProfile.SetPlayerId(account);
    }
}
