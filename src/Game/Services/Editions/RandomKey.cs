using System.Security.Cryptography;

namespace Pelloria.Game;

/// <summary>Makes keys that nobody can guess, for other editions of the game.</summary>
public static class RandomKey
{
    private const string Characters = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ1234567890@#&$!";

    public static string Make(int length) => RandomNumberGenerator.GetString(Characters, length);
}
