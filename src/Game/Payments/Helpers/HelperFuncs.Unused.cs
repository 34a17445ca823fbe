using Corvella.Engine;

namespace Corvella.Payments;

/// <content>Methods that the game doesn't use.</content>
public static partial class HelperFuncs
{
    /// <summary>Characters that some systems don't allow in file names.</summary>
    private const string InvalidFilePathNameChars = "\"<>|:*?\\/";

    /// <summary>More characters that names can't contain, also the Chinese full stop and comma.</summary>
    private const string InvalidCustomChars = " '\"~`!@#$%^&*()+=><|{}/\\:;,?.\u3002\uFF0C";

    public static int[] Base64StringToInt32s(string text) =>
        Array.ConvertAll(Convert.FromBase64String(text), static b => (int)b);

    public static string GetFileStreamingAssetsPath(string name) =>
        new Uri(Host.Current.Assets.PathOf(name)).AbsoluteUri;

    /// <summary>Returns the path of a photo. On a phone, returns it as an address.</summary>
    public static string FixLocalPhotoPath(string path) =>
        OperatingSystem.IsAndroid() || OperatingSystem.IsIOS() ? "file://" + path : path;

    /// <summary>Checks a mail address by other rules than <see cref="IsEmailString"/>.</summary>
    public static bool IsEmailStringOld(string text)
    {
        int dot = text.LastIndexOf('.');
        if (dot < 0 || text.Contains(".."))
        {
            return false;
        }

        bool hasNameAndDomain = text.Split('@', StringSplitOptions.RemoveEmptyEntries).Length == 2;
        bool isDomainEmpty = dot == text.LastIndexOf('@') + 1;
        bool isEndingEmpty = dot == text.Length - 1;
        bool isEndingValid = !isEndingEmpty && !text.AsSpan(dot).ContainsAny('_', '-');
        return hasNameAndDomain && !isDomainEmpty && isEndingValid;
    }

    public static bool IsChineseLetter(int code) => code is >= 0x4E00 and <= 0x9FFF;

    /// <summary>Whether a name may contain the character.</summary>
    public static bool IsValidChar(char c)
    {
        bool isControlCharacter = c < ' ';
        bool isInvalid = InvalidFilePathNameChars.Contains(c) || InvalidCustomChars.Contains(c);
        return !isControlCharacter && !isInvalid;
    }

    public static bool IsAccountChar(char c) => char.IsAsciiLetterOrDigit(c);

    public static bool IsCardDateChar(char c) => IsCreditDateChar(c);

    public static bool IsLetterNameChar(char c) => char.IsAsciiLetterOrDigit(c) || c is ' ' or '_' or '.';
}
