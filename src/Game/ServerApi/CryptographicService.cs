using System.Security.Cryptography;
using System.Text;

namespace Brindlemor.Game.ServerApi;

/// <summary>Signs the messages by which a server must know that they come from the game unchanged.</summary>
public interface ICryptographicService
{
    string GetFeedbackHashString(string jsonData);
    string GetAdsHash(string? transactionId, string? productId, int userId, StoreId platformId);
}

public sealed class CryptographicService(string toolsSecretKey) : ICryptographicService
{
    public string GetFeedbackHashString(string jsonData) =>
        EncryptStringToSHA1($"{jsonData}|{toolsSecretKey}|{EncryptStringToSHA1(jsonData)}");

    public string GetAdsHash(string? transactionId, string? productId, int userId, StoreId platformId)
    {
        var digest = EncryptStringToSHA1(FormattableString.Invariant($"{{{productId}|{userId}|{platformId}|{transactionId}|{toolsSecretKey}}}"));
        return EncryptStringToBase64($"{transactionId}|{digest}");
    }

    public string EncryptStringToBase64(string text) => Convert.ToBase64String(Encoding.UTF8.GetBytes(text));

    /// <summary>Whatever is not ASCII counts as a question mark, for the servers count so.</summary>
#pragma warning disable CA5350 // The servers check this hash and no other.
    public string EncryptStringToSHA1(string text) => Convert.ToHexStringLower(SHA1.HashData(Encoding.ASCII.GetBytes(text)));
#pragma warning restore CA5350
}
