namespace Pelloria.Game;

/// <summary>How a request about an e-mail account ended.</summary>
public enum MailAccountResult
{
    Success = 0,
    UserUnknown = 1,
    UserExists = 2,
    NotVerified = 3,
    WrongPassword = 4,
    ConnectionError = 5,
}
