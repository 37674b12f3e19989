Console.WriteLine("Brindlemor");
