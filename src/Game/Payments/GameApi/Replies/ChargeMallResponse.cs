using System.Text.Json.Serialization;

namespace Corvella.Payments;

/// <summary>The packs on sale.</summary>
public sealed class ChargeMallResponse : Response
{
    public Data? data;

    /// <summary>The lists of packs.</summary>
    public sealed class Data
    {
        public List<Commodity>? list;
        public Config? config;
        public List<Commodity>? season_card_list;
    }

    /// <summary>The shop's settings.</summary>
    public sealed class Config
    {
        public string? diamond;
    }

    /// <summary>A pack that can be bought.</summary>
    public sealed record Commodity
    {
        /// <summary>Sent as the charge id.</summary>
        public int id;
        public string? type;

        /// <summary>The price in dollars.</summary>
        public double amount;
        public Dictionary<string, double>? extra_items;
        public int posision;
        public int? first_buy;
        public string? productId;
        public string? productType;
        public int extra_recommend;

        /// <summary>The id of the paid order. Null before the payment.</summary>
        [JsonIgnore]
        public string? receipt;

        public bool IsFirstBuy => first_buy > 0;

        public bool UseChannelRecommend => extra_recommend > 0;

        public double RewardCash => Extra("1");

        public double RewardDiamond => Extra("2");

        public double StartTime => Extra("start_time");

        public int PackId => (int)Extra("pack_id");

        public int CardNum => (int)Extra("card_number");

        private double Extra(string key) => extra_items?.GetValueOrDefault(key) ?? 0;
    }
}
