/*
 * Tags the kinds of value a map entry can hold; a map read from the wire is rejected whole when it
 * has a tag above 12.
 */
namespace Ostrel;

/// <summary>The tag that precedes a value on the wire.</summary>
public enum BeanValueType
{
    BVT_NULL = 0,
    BVT_BYTE = 1,
    BVT_SHORT = 2,
    BVT_INTEGER = 3,
    BVT_LONG = 4,
    BVT_STRING = 5,
    BVT_BYTEARRAY = 6,
    BVT_SHORTLIST = 7,
    BVT_INTEGERLIST = 8,
    BVT_LONGLIST = 9,
    BVT_STRINGLIST = 10,
    BVT_OBJECT = 11,
    BVT_OBJECTLIST = 12,
    BVT_BYTEMAP = 13,
    BVT_SHORTMAP = 14,
    BVT_INTMAP = 15,
    BVT_LONGMAP = 16,
    BVT_STRINGMAP = 17,
}
