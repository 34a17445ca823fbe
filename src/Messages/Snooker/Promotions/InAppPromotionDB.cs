/*
 * Describes offers purely as data: each InAppPromotion joins a product, a time limit, the
 * conditions for showing it and its layout. Conditions come both as nested lists in filterInfo and
 * as strings, and the layout both as UISettings and as a list of widgets; nothing is evaluated
 * here, so the consumer has to choose. InAppPromotionDAO embeds InAppPromotion in the player's own
 * record, so changing a field number or type also affects records already written.
 */
using System.ComponentModel;
using ProtoBuf;

namespace ProtoModels.Snooker;

/// <summary>The promotions that the server offers.</summary>
[ProtoContract]
public sealed class InAppPromotionDB : Extensible
{
    [ProtoMember(1)]
    public List<InAppPromotion> promotionList { get; } = [];

    /// <summary>Lists of conditions, of which one must hold.</summary>
    [ProtoContract]
    public sealed class FilterInfo : Extensible
    {
        /// <summary>
        /// The groups are alternatives: with A and B in one group and C in another, C alone is
        /// enough, whatever connectType says in the first.
        /// </summary>
        [ProtoMember(1)]
        public List<FilterLists> OrFilters { get; } = [];
    }

    /// <summary>Conditions, and how they are joined.</summary>
    [ProtoContract]
    public sealed class FilterLists : Extensible
    {
        /// <summary>
        /// A bare int takes any number without an error on reading, so the code that joins the
        /// conditions must handle values it doesn't know.
        /// </summary>
        [ProtoMember(1)]
        public int connectType { get; set; }

        /// <summary>
        /// Each AccessFilter has its own isOpposite, so negation belongs to the single condition
        /// and not to the group.
        /// </summary>
        [ProtoMember(2)]
        public List<AccessFilter> conditions { get; } = [];
    }

    /// <summary>A product, and what it gives.</summary>
    [ProtoContract]
    public sealed class InAppObject : Extensible
    {
        [ProtoMember(1), DefaultValue("")]
        public string name { get; set; } = "";

        [ProtoMember(2), DefaultValue("")]
        public string productId { get; set; } = "";

        /// <summary>
        /// Coins, dollars, tokens and chips have separate amounts, so one product can give several
        /// at once; 0 gives none.
        /// </summary>
        [ProtoMember(3)]
        public int getsCoins { get; set; }

        [ProtoMember(4)]
        public int getsDollars { get; set; }

        [ProtoMember(5)]
        public int getsTokens { get; set; }

        /// <summary>
        /// A null element makes the serializer throw, so leave a missing cue out of the list.
        /// </summary>
        [ProtoMember(6)]
        public List<string> getsCues { get; } = [];

        [ProtoMember(7), DefaultValue("")]
        public string buysItemString { get; set; } = "";

        [ProtoMember(8)]
        public bool isItemActive { get; set; }

        [ProtoMember(9)]
        public int item { get; set; }

        [ProtoMember(10)]
        public bool isConsumable { get; set; }

        /// <summary>
        /// The amount means little without currency, which travels separately and may be missing.
        /// </summary>
        [ProtoMember(11)]
        public int cost { get; set; }

        [ProtoMember(12), DefaultValue("")]
        public string currency { get; set; } = "";

        [ProtoMember(13)]
        public int type { get; set; }

        [ProtoMember(14), DefaultValue("")]
        public string styleName { get; set; } = "";

        [ProtoMember(15)]
        public bool useOnlyTitle { get; set; }

        [ProtoMember(16), DefaultValue("")]
        public string titleText { get; set; } = "";

        /// <summary>
        /// The three parts that follow aren't normalised: 1 hour 30 minutes may come as 1, 30, 0 or
        /// as 0, 90, 0. Add them up as hours × 3600 + minutes × 60 + seconds, here 5400 both times.
        /// </summary>
        [ProtoMember(17)]
        public bool useDuration { get; set; }

        [ProtoMember(18)]
        public int durationHours { get; set; }

        [ProtoMember(19)]
        public int durationMinutes { get; set; }

        [ProtoMember(20)]
        public int durationSec { get; set; }

        [ProtoMember(21)]
        public bool refilEnergyWithPurchase { get; set; }

        [ProtoMember(22)]
        public float refilEnergyMult { get; set; }

        [ProtoMember(23)]
        public int energyDrinks { get; set; }

        [ProtoMember(24), DefaultValue("")]
        public string bonusMessage { get; set; } = "";

        [ProtoMember(25), DefaultValue("")]
        public string bonusTagMessage { get; set; } = "";

        [ProtoMember(26), DefaultValue("")]
        public string energyMessage { get; set; } = "";

        [ProtoMember(27)]
        public int getsChips { get; set; }

        [ProtoMember(28), DefaultValue("")]
        public string discountProductId { get; set; } = "";

        [ProtoMember(29), DefaultValue("")]
        public string prefabName { get; set; } = "";

        [ProtoMember(30)]
        public int numStacks { get; set; }

        [ProtoMember(31), DefaultValue("")]
        public string overrideChipLineMessage { get; set; } = "";

        [ProtoMember(32)]
        public bool oneTimePurchase { get; set; }

        /// <summary>
        /// A cost of 0 may just mean that no price was sent, so this flag and not the cost marks a
        /// free product.
        /// </summary>
        [ProtoMember(33)]
        public bool freeItem { get; set; }
    }

    /// <summary>One promotion: what it offers, to whom and for how long.</summary>
    [ProtoContract]
    public sealed class InAppPromotion : Extensible
    {
        [ProtoMember(1), DefaultValue("")]
        public string Id { get; set; } = "";

        [ProtoMember(2)]
        public bool inUse { get; set; }

        /// <summary>
        /// Nothing ties this to canPurchase, so test for null before reading a price even when
        /// buying is allowed.
        /// </summary>
        [ProtoMember(3)]
        public InAppObject? PromotionBundle { get; set; }

        [ProtoMember(4), DefaultValue("")]
        public string DisplayImageUrl { get; set; } = "";

        [ProtoMember(5), DefaultValue("")]
        public string RedirectLink { get; set; } = "";

        [ProtoMember(6), DefaultValue("")]
        public string RequireVersion { get; set; } = "";

        [ProtoMember(7)]
        public bool isTimeLimited { get; set; }

        /// <summary>
        /// May be null although isTimeLimited is true; check both before starting a countdown.
        /// </summary>
        [ProtoMember(8)]
        public TimerInfo? timer { get; set; }

        [ProtoMember(9)]
        public FilterInfo? filterInfo { get; set; }

        [ProtoMember(10)]
        public PromotionUISetting? UISettings { get; set; }

        [ProtoMember(11), DefaultValue("")]
        public string filterString { get; set; } = "";

        /// <summary>
        /// A number compares directly, unlike the text in RequireVersion, where plain string order
        /// puts "1.10" before "1.9".
        /// </summary>
        [ProtoMember(12)]
        public int requireMinVersion { get; set; }

        [ProtoMember(13)]
        public bool canPurchase { get; set; }

        [ProtoMember(14)]
        public bool isDisposable { get; set; }

        [ProtoMember(15), DefaultValue("")]
        public string autoPromoteFilterString { get; set; } = "";

        [ProtoMember(16), DefaultValue("")]
        public string requireUpgradeExpression { get; set; } = "";

        /// <summary>
        /// Like the other expressions, stored as unparsed text, so a mistake in it shows up only on
        /// evaluation.
        /// </summary>
        [ProtoMember(17), DefaultValue("")]
        public string priorityExpression { get; set; } = "";

        /// <summary>
        /// UISettings and uiWidgets can both be filled, and this flag lets the reader pick one
        /// layout.
        /// </summary>
        [ProtoMember(18)]
        public bool useUIWidgetsSettings { get; set; }

        [ProtoMember(19)]
        public List<UIWidgetSetting> uiWidgets { get; } = [];
    }

    /// <summary>The positions of a promotion's button and timer.</summary>
    [ProtoContract]
    public sealed class PromotionUISetting : Extensible
    {
        [ProtoMember(1)]
        public InternalVector2? buttonPosition { get; set; }

        [ProtoMember(2)]
        public InternalVector2? buttonScale { get; set; }

        /// <summary>
        /// False when not sent, so settings that only move the button also hide it unless they set
        /// this to true.
        /// </summary>
        [ProtoMember(3)]
        public bool buttonVisibility { get; set; }

        [ProtoMember(4), DefaultValue("")]
        public string buttonStyle { get; set; } = "";

        [ProtoMember(5)]
        public InternalVector2? timerPosition { get; set; }
    }

    /// <summary>The position and style of one widget.</summary>
    [ProtoContract]
    public sealed class UIWidgetSetting : Extensible
    {
        [ProtoMember(1)]
        public int settingType { get; set; }

        [ProtoMember(2)]
        public InternalVector2? position { get; set; }

        /// <summary>
        /// Null means no scale was sent, but a vector with only x set has 0 for y and would flatten
        /// the widget.
        /// </summary>
        [ProtoMember(3)]
        public InternalVector2? scale { get; set; }

        [ProtoMember(4)]
        public bool isVisible { get; set; }

        [ProtoMember(5), DefaultValue("")]
        public string styleName { get; set; } = "";

        [ProtoMember(6)]
        public float textSlant { get; set; }

        [ProtoMember(7)]
        public float textScale { get; set; }

        [ProtoMember(8)]
        public bool isTimer { get; set; }

        [ProtoMember(9)]
        public bool isConnectedToPrice { get; set; }

        [ProtoMember(10), DefaultValue("")]
        public string textExpression { get; set; } = "";

        [ProtoMember(11), DefaultValue("")]
        public string spriteName { get; set; } = "";

        /// <summary>
        /// InternalColor numbers its parts b, a, r, g as 1 to 4, so data built by hand must follow
        /// that order and not r, g, b, a.
        /// </summary>
        [ProtoMember(12)]
        public InternalColor? color { get; set; }

        [ProtoMember(13)]
        public int spriteType { get; set; }

        [ProtoMember(14)]
        public int depth { get; set; }

        /// <summary>
        /// A string in spite of its name, so it can't be tested like the bool members around it.
        /// </summary>
        [ProtoMember(15), DefaultValue("")]
        public string isChanging { get; set; } = "";

        /// <summary>
        /// Travels beside isVisible, and the two can disagree; the message has no rule for which
        /// one wins.
        /// </summary>
        [ProtoMember(16), DefaultValue("")]
        public string visibilityExpression { get; set; } = "";

        /// <summary>
        /// Fractions such as 0.5 are possible. A missing value is 0, so a repeating timer must
        /// guard against an interval without length.
        /// </summary>
        [ProtoMember(17)]
        public float invokeIntervalSeconds { get; set; }

        [ProtoMember(18), DefaultValue("")]
        public string actionLinkURL { get; set; } = "";
    }
}
