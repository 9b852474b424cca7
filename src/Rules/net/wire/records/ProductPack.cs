namespace Ostrel;

/// <summary>One product of the shops.</summary>
[Record(0x53601259)]
public sealed partial class ProductPack
{
    public int id_;
    public byte type_; // kind of product; the diamond shop lists the products of kind 1
    public long number_; // quantity bought (diamonds for a diamond product)
    public int extnumber_; // extra quantity given on top, shown beside the quantity
    public int price_; // price in hundredths of the currency unit; the shop shows price_ / 100
    // The product's code in the payment platform's store; local prices reported by the platform are
    // matched to products by this code.
    public string productcode_;
    public byte[] attachment_; // the sign of the currency in UTF-8; none from servers that leave it to the language
}
