using Corvella.Persistence;

namespace Corvella.Framework;

/// <summary>How the currencies look wherever an amount is shown.</summary>
public static class CurrencyPictures
{
    public static string Of(CurrencyType currency) => currency == CurrencyType.diamonds ? "ui/star" : "ui/coin";
}
