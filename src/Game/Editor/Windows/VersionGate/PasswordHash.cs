using System.Security.Cryptography;

namespace Pelloria.Game;

/// <summary>
/// Turns a password into a text that shows whether somebody knows it, without telling it: a salt and the hash, as hex
/// digits.
/// </summary>
internal static class PasswordHash
{
    /// <summary>With other numbers no stored hash would fit its password any more.</summary>
    private const int SaltBytes = 16,
        HashBytes = 32,
        Rounds = 100_000;

    internal static string Make(string password) => Make(password, RandomNumberGenerator.GetBytes(SaltBytes));

    internal static bool Verify(string password, string storedHash)
    {
        const int digitsOfByte = 2;
        if (storedHash.Length != digitsOfByte * (SaltBytes + HashBytes))
            return false;
        var salt = Convert.FromHexString(storedHash.AsSpan(0, digitsOfByte * SaltBytes));
        return storedHash == Make(password, salt);
    }

    private static string Make(string password, byte[] salt)
    {
        var hash = Rfc2898DeriveBytes.Pbkdf2(password, salt, Rounds, HashAlgorithmName.SHA256, HashBytes);
        return Convert.ToHexString(salt) + Convert.ToHexString(hash);
    }
}
