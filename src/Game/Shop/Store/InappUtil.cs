/*
 * Turns catalogue, price and receipt texts into values for InappHelper. parserDataSkus rebuilds
 * the country lists through Add and throws at the first faulty product, which lets the caller fall
 * back to another catalogue. ParsePrice and ReadReceipt instead answer unreadable text with 0 or
 * an empty order id, so that showing a price or granting an order can go on.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Nookery.Game;

/// <summary>Reads the texts that the store service meets: the catalogue, prices and receipts.</summary>
public static class InappUtil
{
    public const string BuiltInCatalogue = "Inapp/Android/data";
    public const string DefaultCountry = "default";

    /// <exception cref="JsonException">The text is no catalogue; what was read before the fault stays in the list.</exception>
    public static void parserDataSkus(string? text, Dictionary<string, InappCountryOb>? listCountry)
    {
        if (text is null || listCountry is null)
            return;

        // Only reached with a text; a null one leaves the old lists untouched.
        listCountry.Clear();
        foreach (var (code, lists) in Json.Read<Dictionary<string, CountryLists?>>(text) ?? [])
        {
            // Listed before its products are read, so a fault further down leaves a partly filled
            // country behind.
            var country = listCountry[code] = new(code);
            Add(country, lists?.sub, PkgObject.Subscription);
            Add(country, lists?.consum, PkgObject.Consumable);
            Add(country, lists?.non_consum, PkgObject.NonConsumable);
        }
    }

    /// <summary>The number in a price such as "$1,299.99", "1,99 €" or "25.000 ₫"; 0 when there is none.</summary>
    public static decimal ParsePrice(string text)
    {
        // Trimming drops marks that belong to a currency's abbreviation: "Rs. 450" leaves ".450"
        // and then "450".
        var number = string.Concat(text.Where(sign => char.IsAsciiDigit(sign) || sign is '.' or ',')).Trim('.', ',');
        // In "1,299.99" the last mark is at 5, so 8 - 1 - 5 = 2 digits follow. Without a mark the
        // index is -1 and the result equals the length, which the next test takes as no decimals.
        var digitsAfterMark = number.Length - 1 - number.LastIndexOfAny(['.', ',']);

        // Three digits after the last mark are thousands.
        var decimals = digitsAfterMark < number.Length && digitsAfterMark <= 2 ? digitsAfterMark : 0;
        // Every mark is dropped and the decimals are put back by division: 129999 / 100 = 1299.99,
        // while "25.000" has no decimals and stays 25000. No digits, or too many for a decimal,
        // give 0.
        return decimal.TryParse(string.Concat(number.Where(char.IsAsciiDigit)), CultureInfo.InvariantCulture, out var whole)
            ? whole / (decimal)Math.Pow(10, decimals)
            : 0;
    }

    /// <summary>A receipt that cannot be read names no order.</summary>
    public static (string OrderId, bool IsTest) ReadReceipt(string receipt)
    {
        try
        {
            // The receipt is nested: Payload is a text that holds JSON, and its json member is
            // again such a text with the order in it.
            var order = Inside(Inside(JsonNode.Parse(receipt), "Payload"), "json");
            // A missing purchaseType compares as null and so counts as no test.
            return ((string?)order?["orderId"] ?? "", (int?)order?["purchaseType"] == 1);
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException or FormatException or ArgumentException)
        {
            // The grant does not hang on this id: handlePurchaseSuc remembers the order by its
            // TransactionId and merely passes the empty id on.
            Log.Warning("tesskit: IAP unreadable receipt: " + error.Message);
            return ("", false);
        }

        static JsonNode? Inside(JsonNode? outer, string member) => JsonNode.Parse((string?)outer?[member] ?? "");
    }

    /// <summary>A store id as event names carry it.</summary>
    public static string ShortName(string sku) => sku.Replace('.', '_')[Math.Max(0, sku.Length - 25)..];

    static void Add(InappCountryOb country, List<Listed?>? products, int kind)
    {
        foreach (var listed in products ?? [])
        {
            if (listed is not { id: { } id, pkg: { } sku, price: { } price })
                throw new JsonException($"A product of \"{country.countryCode}\" lacks its id, pkg or price.");

            // With mem_price 1 the price that TakeProducts saved wins over the listed one. A
            // non-consumable has no period, whatever the catalogue says.
            var product = new PkgObject
            {
                id = id,
                sku = sku,
                typeInapp = kind,
                price = listed.mem_price == 1 ? Prefs.GetString(sku, price) : price,
                vip = listed.vip,
                periodSub = kind == PkgObject.NonConsumable ? 0 : listed.period,
                memPrice = listed.mem_price,
                rcv = listed.receiver,
            };
            // Both names must be unique within a country. The sku is tested first, so that a
            // repeated one does not get into listWithId.
            if (country.listWithSku.ContainsKey(sku) || !country.listWithId.TryAdd(id, product))
                throw new JsonException($"\"{country.countryCode}\" lists {id} or {sku} twice.");
            // Both lookups hold the same object, so a change made through one is seen through the
            // other.
            country.listWithSku[sku] = product;
        }
    }

    sealed record CountryLists(List<Listed?>? sub, List<Listed?>? consum, List<Listed?>? non_consum);

    sealed record Listed(string? id, string? pkg, string? price, int vip, int period, int mem_price)
    {
        /// <summary>
        /// A product that lists no receiver keeps this empty one, which lets getRewardInapp read
        /// rcv without a null check.
        /// </summary>
        public InappRcvObject receiver { get; set; } = new();
    }
}
