using System.Security.Cryptography;
using System.Text;
using Xunit.Abstractions;
using Xunit.Sdk;

namespace Ostrel.Tests;

/// <summary>
/// Tests run in the same order each time, so that a failure that comes of what ran before comes again. ORDER=word shuffles them, for each
/// word in another way.
/// </summary>
public sealed class Order : ITestCollectionOrderer, ITestCaseOrderer
{
    private static readonly string word = Environment.GetEnvironmentVariable("ORDER") ?? "";

    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> collections) =>
        collections.OrderBy(static collection => Place(collection.DisplayName), StringComparer.Ordinal);

    public IEnumerable<TTestCase> OrderTestCases<TTestCase>(IEnumerable<TTestCase> cases) where TTestCase : ITestCase =>
        cases.OrderBy(static test => Place(test.DisplayName), StringComparer.Ordinal);

    private static string Place(string name) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(word + name)));
}
