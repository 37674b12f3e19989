using Xunit;

namespace Brindlemor.Tests.GameCommon;

/// <summary>Tests that change or measure what the whole process shares; they never run beside others.</summary>
[CollectionDefinition(nameof(ProcessWide), DisableParallelization = true)]
public sealed class ProcessWide;
