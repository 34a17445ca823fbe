using Corvella.Persistence;

namespace Corvella.Framework;

/// <summary>The pictures of the currencies. Players see diamonds as stars.</summary>
public static class CurrencyPictures
{
    public static string Of(CurrencyType currency) => currency == CurrencyType.diamonds ? "ui/star" : "ui/coin";
}
